/*
 * Holds two short texts, one to read and one to listen to, with their questions and answer keys.
 * `textOf` makes two records from each text, a short one for the list and a full one for its page,
 * and the full one is built upon the short one so that they can't differ. The keys go out
 * separately, under "library/" and the id.
 */
import { countWords, splitWords } from '@/core/words';
import { choice, gap, key, questionSet, type Say } from './pieces';

/**
 * The questions below quote this text word for word in their explanations, so a change here has to
 * be made there too.
 */
const STREET =
  'I live on a small street. There are twelve houses and one shop. My house is number eleven. The shop sells bread and milk. My friend Nam lives at number twenty. We walk to school together every day.';
const BUS =
  'Good morning. The bus to the city leaves at eleven. A ticket is fifteen dollars. The next bus leaves at twelve. Please wait at door fourteen, and have your ticket ready. Thank you for coming today.';

type Head = { id: string; kind: 'read' | 'listen'; title: string; summary: string };

/** `known`: the words that open their own page, as they stand in the text. Their ids have no -s. */
function textOf(head: Head, text: string, known: string[], { questions, keys }: ReturnType<typeof questionSet>) {
  // Matches the exact spelling, capitals included. Only one final "s" is cut for the id: "houses"
  // and "house" both give "w_house", and "leaves" gives "w_leave". The positions stay those of the
  // word as written.
  const words = splitWords(text)
    .filter((word) => known.includes(word.text))
    .map((word) => ({ id: `w_${word.text.replace(/s$/, '')}`, start: word.start, end: word.end }));
  const listed = {
    ...head,
    stage: 'foundation',
    tier: 0,
    topic: 'numbers',
    words: countWords(text),
    minutes: 2,
    state: 'new',
    score: null,
  };
  // `new_words` names a word once, however often it occurs, and stops at six, in the order of the
  // text.
  const item = {
    ...listed,
    paragraphs: [{ label: null, text, words, audio_url: null, word_times: null }],
    audio_url: null,
    questions,
    new_words: [...new Set(words.map(({ id }) => id))].slice(0, 6),
  };
  return { listed, item, keys };
}

export function librarySample(say: Say) {
  // A choice is keyed by its letter: "B" is the second option, "Twelve". A gap lists the spellings
  // it accepts, such as "twenty" and "20".
  const street = textOf(
    {
      id: 'lib_my_street',
      kind: 'read',
      title: 'My street',
      summary: say('Who lives where on a small street.', 'Ai ở nhà số mấy trên một con phố nhỏ.'),
    },
    STREET,
    ['small', 'street', 'twelve', 'houses', 'house', 'shop', 'eleven', 'bread', 'milk', 'twenty'],
    questionSet(
      [
        choice('How many houses are there?', ['Eleven', 'Twelve', 'Twenty']),
        key('R.short_texts', ['B'], '“There are twelve houses and one shop.”'),
      ],
      [gap('The shop sells bread and ___.', 1), key('R.short_texts', ['milk'], '“The shop sells bread and milk.”')],
      [
        gap('Nam lives at number ___.', 1),
        key('R.short_texts', ['twenty', '20'], '“My friend Nam lives at number twenty.”'),
      ],
    ),
  );
  // The time may be written in four ways, from "eleven" to "11.00". The listening text has the
  // same shape as the one to read, paragraphs included, and differs by its kind.
  const bus = textOf(
    {
      id: 'lib_bus_times',
      kind: 'listen',
      title: 'Bus times',
      summary: say('An announcement at the bus station.', 'Một thông báo ở bến xe.'),
    },
    BUS,
    ['city', 'leaves', 'eleven', 'ticket', 'fifteen', 'twelve', 'door'],
    questionSet(
      [
        gap('The first bus leaves at ___.', 1),
        key('L.numbers', ['eleven', '11', '11:00', '11.00'], '“The bus to the city leaves at eleven.”'),
      ],
      [
        choice('How much is a ticket?', ['Fifteen dollars', 'Fifty dollars', 'Five dollars']),
        key('L.numbers', ['A'], '“A ticket is fifteen dollars.”'),
      ],
      [
        gap('People wait at door ___.', 1),
        key('L.numbers', ['fourteen', '14'], '“Please wait at door fourteen, and have your ticket ready.”'),
      ],
    ),
  );
  // The names under `items` and after "library/" must be the ids in the heads above, because a
  // text and its key are found by them.
  return {
    list: { items: [street.listed, bus.listed] },
    items: { lib_my_street: street.item, lib_bus_times: bus.item },
    keys: { 'library/lib_my_street': street.keys, 'library/lib_bus_times': bus.keys },
  };
}
