/*
 * Builds a unit of lessons on ordinal numbers and dates, in the wording that `say` picks. Three
 * question sets are made first; their questions then go into the listen, read and quiz blocks,
 * while their answers leave by a separate `keys` map. The sound and spell blocks work the same way
 * from the tables at the top: the block shows the words or lengths, and `blockKeys` holds the
 * solutions. Block and key meet only through the path `ordinals_1/<block id>`, so an id changed in
 * one place has to change in the other.
 */
import { blocksOf, choice, EXAM, gap, key, line, questionSet, type Say } from './pieces';

/**
 * Passed to `gap` as the type of the listening questions, in place of its default
 * `sentence_completion`.
 */
const FORM = 'form_note_table_flowchart_completion';

/**
 * The first sound of each word. The sound block shows only the words, as `Object.keys(SORT)`, so
 * the order written here is the order sent, and the sounds travel in `blockKeys`. Each value has
 * to equal the `ipa` of one of that block's groups, or the word would have no group to go to.
 * Words of one sound are kept from forming a single run, which would give the sorting away.
 */
const SORT = {
  third: 'θ',
  sixth: 's',
  thirty: 'θ',
  tenth: 't',
  second: 's',
  twelve: 't',
  thirteen: 'θ',
  seven: 's',
};

const SPELLINGS = [
  { kind: 'name', typed: 'Baker', line: 'My last name is Baker. B, A, K, E, R.' },
  { kind: 'name', typed: 'Jill', line: 'Her name is Jill. J, I, L, L.' },
  { kind: 'name', typed: 'Greg', line: 'This is Greg. G, R, E, G.' },
  {
    kind: 'email',
    typed: 'mai@mail.test',
    line: 'My email address is M, A, I, at, M, A, I, L, dot, T, E, S, T.',
  },
  { kind: 'word', typed: 'eighth', line: 'The word is eighth. E, I, G, H, T, H.' },
];
/**
 * Letters grouped by how easily they are mixed up. The same groups go into the spell block and
 * into its key, so an edit here reaches both.
 */
const CONFUSABLES = [
  ['A', 'E', 'I'],
  ['G', 'J'],
];

/**
 * Makes the gap by replacing the first, case-sensitive match of `word`: `date of birth` with
 * `birth` gives `date of ___`. A word that isn't in the text would leave it without a gap, and a
 * short one could match inside an earlier word. `word` itself is not returned, so `choices` must
 * contain it, spelled the same way.
 */
const collocation = (text: string, word: string, gloss: string, choices: string[]) => ({
  text,
  gloss,
  blank: text.replace(word, '___'),
  choices,
});

function questionSets(say: Say) {
  // The answers are all spoken in the `lines` of the listen block, so the two must be edited
  // together. A limit of 2 leaves room for `the third` or `eleven o'clock`, and every accepted
  // form has to fit the limit of its gap. The stem `First lesson: ___ of May` already prints the
  // month, which is why no accepted form repeats it.
  const listen = questionSet(
    [
      gap('Last name: ___', 1, FORM),
      key('L.spelling_names', ['Green'], say('He spells it: G, R, E, E, N.', 'Anh ấy đánh vần: G, R, E, E, N.')),
    ],
    [
      gap('First lesson: ___ of May', 2, FORM),
      key(
        'L.numbers_dates',
        ['third', '3rd', 'the third', 'the 3rd'],
        say('She says “the third of May”.', 'Chị ấy nói “the third of May”, tức ngày 3 tháng 5.'),
      ),
    ],
    [
      gap('Time: ___', 2, FORM),
      key(
        'L.numbers_dates',
        ['eleven', '11', '11:00', '11.00', 'at eleven', "eleven o'clock"],
        say('The lesson starts “at eleven”.', 'Buổi học bắt đầu “at eleven”, tức lúc 11 giờ.'),
      ),
    ],
    [
      gap('Floor: ___', 2, FORM),
      key(
        'L.form_completion',
        ['first', '1st', 'the first'],
        say('The room is “on the first floor”.', 'Chị ấy nói phòng học ở “the first floor”.'),
      ),
    ],
  );
  // Answered from the invitation in the read block. `B` is a position, not a text: `choice` gives
  // the letters A, B, C by index, so the second option, the fifth of June, is right, and
  // reordering the options means changing the key. The second of June is there as a trap, being
  // the birthday. The floor takes one word because the stem already has “the”.
  const read = questionSet(
    [
      choice('When is the party?', ['On the second of June', 'On the fifth of June', 'On the tenth of June']),
      key(
        'R.short_texts',
        ['B'],
        say(
          'The birthday is on the second, but the party is on the fifth.',
          'Sinh nhật là ngày 2, còn tiệc là ngày 5.',
        ),
      ),
    ],
    [
      gap('Lan lives on the ___ floor.', 1),
      key(
        'R.short_texts',
        ['fourth', '4th'],
        say('Lan writes “I live on the fourth floor”.', 'Lan viết “I live on the fourth floor”.'),
      ),
    ],
  );
  // The skills in these keys are the ones that the quiz block lists in `micro_skills`. In the New
  // Year question the article is part of what is tested: the stem stops at “on”, so `the first` is
  // accepted and a bare `first` is not in the key. The library question does take `third` alone,
  // since it asks only which floor.
  const quiz = questionSet(
    [
      choice('Which word is “2nd”?', ['two', 'twelfth', 'second']),
      key('L.numbers', ['C'], say('“2nd” is short for “second”.', '“2nd” là cách viết tắt của “second”.')),
    ],
    [
      choice('My birthday is ___ the third of May.', ['on', 'in', 'at']),
      key('G.ordinal_dates', ['A'], say('A date takes “on”.', 'Trước ngày tháng thì dùng “on”.')),
    ],
    [
      gap('New Year’s Day is on ___ of January.', 2),
      key(
        'G.ordinal_dates',
        ['the first', 'the 1st'],
        say('A date is “the” and an ordinal number.', 'Nói ngày thì dùng “the” và số thứ tự.'),
      ),
    ],
    [
      choice('A note says “Closed on the 5th”. When is the shop closed?', [
        'On the fifteenth',
        'On the fifth',
        'On the first',
      ]),
      key('R.short_texts', ['B'], say('“5th” is read “fifth”.', '“5th” đọc là “fifth”.')),
    ],
    [
      gap('A sign says “Library: 3rd floor”. Which floor is the library on?', 2, 'short_answer'),
      key(
        'R.short_texts',
        ['third', '3rd', 'the third', 'third floor'],
        say('“3rd” is read “third”.', '“3rd” đọc là “third”.'),
      ),
    ],
  );
  return { listen, read, quiz };
}

export function ordinalsUnit(say: Say) {
  const { listen, read, quiz } = questionSets(say);
  // Spread into the three link blocks. `blocksOf` names a block after its kind, so the first of
  // them becomes `link`; the other two set their own ids, without which all three would share one
  // path.
  const link = { kind: 'link', skill: 'listening', skills: ['listening'] };

  // Blocks without an `id` get their kind as id, which is how `listen`, `read`, `quiz`, `sound`
  // and `spell` come to match the key paths below. The write and speak blocks set `grading` to
  // `ai` and have no key here; the rest keep the default `machine`.
  const blocks = blocksOf('ordinals_1', [
    {
      id: 'words',
      kind: 'vocab',
      title: say('New words', 'Từ mới'),
      minutes: 3,
      micro_skills: ['S.numbers_dates'],
      words: ['w_first', 'c_my_name_is'],
      collocations: [
        collocation('first name', 'first', say('your given name', 'tên gọi'), ['first', 'one', 'early']),
        collocation('have a party', 'have', say('celebrate with guests', 'mở tiệc'), ['do', 'have', 'play']),
        collocation('date of birth', 'birth', say('the day you were born', 'ngày sinh'), ['born', 'baby', 'birth']),
      ],
    },
    {
      kind: 'grammar',
      title: say('Saying dates', 'Cách nói ngày tháng'),
      minutes: 6,
      micro_skills: ['G.ordinal_dates'],
      point: 'ordinal_dates',
    },
    {
      kind: 'listen',
      title: say('Signing up for a class', 'Đăng ký lớp học'),
      minutes: 5,
      skill: 'listening',
      micro_skills: ['L.numbers'],
      layer: {
        exam: EXAM.id,
        chosen: false,
        section: 'listening',
        note: say(
          'Form completion: listen for names, dates and numbers, and keep to the word limit.',
          'Dạng điền mẫu đơn: chú ý nghe tên, ngày và số, viết không quá số từ cho phép.',
        ),
      },
      lines: [
        line('Clerk', 'Good morning. What is your last name, please?'),
        line('Tom', 'Green. G, R, E, E, N. When is the first lesson?'),
        line('Clerk', 'On the third of May, at eleven. The room is on the first floor.'),
        line('Tom', 'Thank you. See you then!'),
      ],
      questions: listen.questions,
    },
    {
      kind: 'read',
      title: say('An invitation', 'Một lời mời'),
      minutes: 4,
      skill: 'reading',
      micro_skills: ['R.short_texts'],
      format: 'message',
      heading: null,
      paragraphs: [
        {
          label: null,
          text: 'Hi Tom! My birthday is on the second of June, but the party is on the fifth. I live on the fourth floor. Please come! Lan',
        },
      ],
      questions: read.questions,
    },
    {
      kind: 'write',
      title: say('Birthdays in your family', 'Sinh nhật của cả nhà'),
      minutes: 5,
      skill: 'writing',
      grading: 'ai',
      micro_skills: ['W.simple_sentences', 'G.ordinal_dates'],
      prompt: say(
        'Write when you and two people in your family have their birthdays.',
        'Viết về ngày sinh nhật của bạn và hai người trong gia đình.',
      ),
      format: 'sentences',
      min_words: 10,
      max_words: 40,
    },
    {
      kind: 'speak',
      title: say('Talk about your dates', 'Kể về những ngày của bạn'),
      minutes: 4,
      skill: 'speaking',
      grading: 'ai',
      micro_skills: ['S.numbers_dates'],
      prompt: say('Answer three questions about yourself in full sentences.', 'Trả lời ba câu hỏi về bạn bằng cả câu.'),
      scenario_id: null,
      questions: ['When is your birthday?', 'Which floor do you live on?', 'What is the date today?'],
      target_words: ['first', 'second'],
    },
    {
      kind: 'quiz',
      title: say('What do you remember?', 'Bạn nhớ được gì?'),
      minutes: 3,
      micro_skills: ['G.ordinal_dates', 'R.short_texts', 'L.numbers'],
      questions: quiz.questions,
    },
    {
      kind: 'sound',
      title: say('The sounds /θ/, /s/ and /t/', 'Các âm /θ/, /s/ và /t/'),
      minutes: 4,
      skill: 'speaking',
      micro_skills: ['S.numbers_dates'],
      rule: say(
        'Listen to the first sound. For /θ/ the tongue lies between the teeth; for /s/ and /t/ it stays behind them.',
        'Hãy nghe âm đầu của từ. Với /θ/, đầu lưỡi đặt giữa hai hàm răng; với /s/ và /t/, lưỡi nằm sau răng.',
      ),
      groups: [
        { ipa: 'θ', example: 'three' },
        { ipa: 's', example: 'six' },
        { ipa: 't', example: 'two' },
      ],
      words: Object.keys(SORT),
      say: [
        { text: 'the third of the month', focus: ['θ'] },
        { text: 'the second of September', focus: ['s'] },
        { text: 'ten to twelve', focus: ['t'] },
      ],
    },
    {
      kind: 'spell',
      title: say('Names, letter by letter', 'Đánh vần tên'),
      minutes: 4,
      skill: 'listening',
      micro_skills: ['L.spelling'],
      items: SPELLINGS.map(({ typed, ...item }) => ({ ...item, length: typed.length, audio_url: null })),
      confusables: CONFUSABLES,
      say_prompt: say('Now spell your own name aloud.', 'Giờ hãy đánh vần tên của bạn.'),
      can_say: true,
    },
    {
      ...link,
      title: say('Write what you hear', 'Nghe rồi chép lại'),
      minutes: 3,
      micro_skills: ['L.numbers'],
      feature: 'dictation',
      ref: null,
      optional: true,
    },
    {
      ...link,
      id: 'link_scene',
      title: say('The night train', 'Chuyến tàu đêm'),
      minutes: 4,
      micro_skills: [],
      feature: 'scene',
      ref: 'night_train',
      optional: false,
    },
    {
      ...link,
      id: 'link_game',
      title: say('A game for your ears', 'Chơi để luyện tai'),
      minutes: 4,
      micro_skills: [],
      feature: 'game',
      ref: null,
      optional: true,
    },
  ]);

  // Each path is the unit id given to `blocksOf`, a slash and the block id. In the spell key,
  // `typed` is a list in the order of the block's items: position 0 is `Baker`, for the item of
  // length 5. Adding to or reordering `SPELLINGS` keeps the two in step, because both are mapped
  // from it.
  return {
    id: 'ordinals_1',
    title: say('First, second, third', 'Số thứ tự và ngày tháng'),
    blocks,
    keys: { 'ordinals_1/listen': listen.keys, 'ordinals_1/read': read.keys, 'ordinals_1/quiz': quiz.keys },
    blockKeys: {
      'ordinals_1/sound': { sort: SORT },
      'ordinals_1/spell': { typed: SPELLINGS.map(({ typed }) => typed), confusables: CONFUSABLES },
    },
  };
}
