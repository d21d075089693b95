/*
 * Defines what a sample conversation consists of and holds five of them. The play shows ai[0]
 * first, and each answer from learner then brings a later line of ai, until the last one completes
 * it. The summary is written in advance and quotes the learner's lines, so a change to an answer
 * can leave its fixes or its better wording without a source. Target words are counted in the
 * learner's lines by whole words.
 */
import type { LearnerLevel } from '../../constants';
import { type ByLocale, both } from './by-locale';

/**
 * forms lists further inflections and leaves out text itself, which is counted anyway; naming it
 * twice would count each use twice.
 */
export type ScriptWord = { wordId: string; text: string; forms: readonly string[] };

/** The sample partner says these lines in turn, whatever the learner really says. */
export type Script = {
  persona: { name: string; roleId: string };
  floor: number;
  level: LearnerLevel;
  /**
   * Set in the café script alone, whose four answers have a row of hints each.
   */
  scaffold?: true;
  ai: readonly string[];
  /** The answer to the partner's line of the same index; null where the learner needs the rescue. */
  learner: readonly (string | null)[];
  /**
   * turn is the index of the null in learner. The suggestion becomes the learner's line once it is
   * repeated. heardText is shown in detectedLanguage, but the explanation in the language of the
   * interface.
   */
  rescue?: { turn: number; detectedLanguage: string; heardText: ByLocale; suggestion: string; explanation: ByLocale };
  summary: {
    /**
     * A fixed figure, which does not depend on how long the conversation took.
     */
    speakingSeconds: number;
    fixes?: readonly { id: string; wrong: string; right: string; explanation: ByLocale }[];
    natural?: { said: string; better: string };
    words?: readonly { word: string; ipa: string; level: 'bad' | 'near'; note: ByLocale }[];
  };
  targetWords?: readonly ScriptWord[];
};

/**
 * The first space becomes an underscore, which is enough for texts of two words: 'boarding pass'
 * gives 'w_boarding_pass'.
 */
const word = (text: string, ...forms: string[]): ScriptWord => ({ wordId: `w_${text.replace(' ', '_')}`, text, forms });

/**
 * The one script with a rescue, so the one that can be resumed at 'rescue' or 'busy'. The first
 * answer hits 'passport' and 'ticket', and the rescue's suggestion hits 'suitcase' and 'bag'. No
 * answer contains 'aisle', 'flight' or 'boarding pass', so those stay at zero. The sentence about
 * the window seat and the three words in the summary all come from learner[3].
 */
const airport: Script = {
  persona: { name: 'Emma', roleId: 'checkInAgent' },
  floor: 2,
  level: 2,
  ai: [
    'Good morning! Where are you flying today? May I see your passport?',
    'Thank you. How many bags are you checking in?',
    'No problem. Would you like a window seat or an aisle seat?',
    'Here is your boarding pass. Do you have any questions?',
    'It is on your left, just past security. Have a good flight!',
  ],
  learner: [
    'I am fly to Singapore. Here is my passport and my ticket.',
    null,
    'I want a window seat, please.',
    'I want a window seat. And where is the third gate?',
    'Thank you, have a nice day.',
  ],
  rescue: {
    turn: 1,
    detectedLanguage: 'vi',
    heardText: both(
      'I have one suitcase to check in and one small bag.',
      'Tôi có một vali ký gửi và một túi nhỏ xách tay.',
    ),
    suggestion: 'I have one suitcase to check in and one small bag.',
    explanation: both(
      '“To check in” a suitcase is to hand it over at the counter.',
      '“Check in” đi với hành lý nghĩa là ký gửi ở quầy.',
    ),
  },
  summary: {
    speakingSeconds: 260,
    fixes: [
      {
        id: 'f1',
        wrong: 'I am fly to Singapore.',
        right: 'I am flying to Singapore.',
        explanation: both('After “am”, the verb takes -ing.', 'Sau “am”, động từ phải thêm -ing.'),
      },
    ],
    natural: { said: 'I want a window seat.', better: 'Could I have a window seat, please?' },
    words: [
      { word: 'third', ipa: '/θɜːrd/', level: 'bad', note: both('/θ/ sounded like /s/', '/θ/ nghe thành /s/') },
      { word: 'gate', ipa: '/ɡeɪt/', level: 'near', note: both('the final /t/ was weak', 'âm cuối /t/ chưa rõ') },
      { word: 'where', ipa: '/wer/', level: 'near', note: both('the /r/ was weak', 'âm /r/ chưa rõ') },
    ],
  },
  targetWords: [
    word('passport', 'passports'),
    word('ticket', 'tickets'),
    word('suitcase', 'suitcases'),
    word('bag', 'bags'),
    word('seat', 'seats'),
    word('window', 'windows'),
    word('gate', 'gates'),
    word('aisle', 'aisles'),
    word('flight', 'flights'),
    word('boarding pass', 'boarding passes'),
  ],
};

/**
 * The third answer brings ai[3] and completes the play; it hits 'milk' and 'thank you'. The last
 * answer is for a learner who goes on after that.
 */
const cafeOrder: Script = {
  persona: { name: 'Ben', roleId: 'partner' },
  floor: 1,
  level: 0,
  scaffold: true,
  ai: ['Hello! What would you like?', 'Small or large?', 'Do you want milk?', 'Here you are. Enjoy!'],
  learner: ['A coffee, please.', 'Small, please.', 'Yes, with milk. Thank you.', 'Thank you. Goodbye!'],
  summary: { speakingSeconds: 130 },
  targetWords: [
    word('coffee', 'coffees'),
    word('tea', 'teas'),
    word('water'),
    word('milk'),
    word('juice', 'juices'),
    word('small', 'smaller'),
    word('please'),
    word('thank you', 'thanks'),
  ],
};

/**
 * The shortest script: two answers reach the partner's last line. It has no target words, so its
 * replies report no hits.
 */
const generic: Script = {
  persona: { name: 'Mia', roleId: 'partner' },
  floor: 1,
  level: 2,
  ai: [
    'Hi, nice to meet you! How is your day going?',
    'Glad to hear it. What are your plans for the evening?',
    'That sounds lovely. It was nice talking to you!',
  ],
  learner: ['Pretty good, thank you.', 'I am going to have dinner with my friends.', 'Nice talking to you too.'],
  summary: { speakingSeconds: 150 },
};

/**
 * The lines suit a request that comes too late, like the sample scenario about shoes bought three
 * weeks ago. The summary quotes learner[2] word for word.
 */
const custom: Script = {
  persona: { name: 'Sam', roleId: 'partner' },
  floor: 2,
  level: 2,
  ai: [
    'Hello, how can I help you today?',
    'I see. When did that happen?',
    'That is a little late, I am afraid. What would you like me to do?',
    'All right, I think we can do that. Is there anything else?',
    'You are welcome. Have a nice day!',
  ],
  learner: [
    'Hello, I have a small problem.',
    'About three weeks ago.',
    'I want you to make an exception.',
    'No, that is all. Thank you for your help.',
    'You too. Goodbye!',
  ],
  summary: {
    speakingSeconds: 210,
    natural: { said: 'I want you to make an exception.', better: 'Could you possibly make an exception?' },
  },
};

/**
 * The summary quotes learner[1] word for word. Without a rescue, no answer may be null here, as
 * takeTurn would put the last line in its place.
 */
const interview: Script = {
  persona: { name: 'Laura', roleId: 'partner' },
  floor: 3,
  level: 3,
  ai: [
    'Thanks for coming in. Could you tell me a little about yourself?',
    'Why are you interested in this position?',
    'Tell me about a difficult situation at work. What did you do?',
    'Do you have any questions for us?',
    'We will be in touch next week. Thank you for your time.',
  ],
  learner: [
    'I have worked in customer service for three years.',
    'I want to work with international customers.',
    'A customer was angry, so I listened first and then offered a solution.',
    'Yes. What are the next steps?',
    'Thank you. I look forward to hearing from you.',
  ],
  summary: {
    speakingSeconds: 300,
    natural: {
      said: 'I want to work with international customers.',
      better: 'I am keen to work with customers from around the world.',
    },
  },
};

/**
 * The same object as the 'generic' entry of the map, but free of the undefined that a map lookup
 * can give.
 */
export const GENERIC_SCRIPT = generic;
/**
 * The shorthand names become the keys, so renaming one of these constants changes its key as well.
 * cafe_order is spelled out because its key differs from the constant.
 */
export const SCRIPTS: ReadonlyMap<string, Script> = new Map(
  Object.entries({ airport, cafe_order: cafeOrder, generic, custom, interview }),
);
