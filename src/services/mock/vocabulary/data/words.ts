import type { GrammarReviewItem, VocabWord, WordFrame } from '../../../http/vocabulary/vocab.records';
import { entry, INTERVALS } from './entry';

const ORDER = "I'd like ___, please.";

const order = (fill: string): WordFrame => ({
  id: 'id_like',
  text: ORDER,
  fill,
  sentence: ORDER.replace('___', fill),
  audioUrl: null,
});

/** Today's new words, which are the set "cafe". */
export const VOCAB_WORDS: readonly [VocabWord, ...VocabWord[]] = [
  entry('w_coffee', 'coffee', '/ˈkɔːfi/', 'This coffee is very hot.', { frame: order('a coffee') }),
  entry('w_juice', 'juice', '/dʒuːs/', 'The orange juice is fresh.', { frame: order('a juice') }),
  entry('w_water', 'water', '/ˈwɔːtər/', 'Can I have some water?', { frame: order('some water'), note: 'uncountable' }),
  entry('w_bread', 'bread', '/bred/', 'The bread is still warm.', { note: 'uncountable' }),
  entry('w_tea', 'tea', '/tiː/', 'I drink tea every morning.', { frame: order('some tea'), note: 'uncountable' }),
  entry('w_small', 'small', '/smɔːl/', 'A small cup, please.', { forms: ['smaller', 'smallest'] }),
  entry('c_id_like', "I'd like", '/aɪd laɪk/', "I'd like a table for two."),
  entry('c_to_go', 'to go', '/tə ɡoʊ/', 'One coffee to go, please.', {
    variants: [{ region: 'GB', text: 'to take away' }],
  }),
];

export const REVIEW_WORDS: readonly VocabWord[] = [
  entry('w_check', 'check', '/tʃek/', 'Can we have the check, please?', {
    stage: 'recognized',
    variants: [{ region: 'GB', text: 'bill' }],
    nextS: INTERVALS,
  }),
  entry('c_how_much', 'how much', '/haʊ mʌtʃ/', 'How much is this cake?', { stage: 'said', nextS: INTERVALS }),
  entry('w_milk', 'milk', '/mɪlk/', 'Do you take milk in your tea?', { stage: 'seen', nextS: INTERVALS }),
];

export const GRAMMAR_CARDS: readonly GrammarReviewItem[] = [
  {
    id: 'g_two_bags',
    said: 'I have two bag to check in.',
    correct: 'I have two bags to check in.',
    hint: null,
    scenarioId: 'airport',
    createdAt: '2026-10-22T09:00:00Z',
    nextS: { ...INTERVALS, hard: 900 },
  },
];

/** The set "at_airport", which the sample conversation at the airport practises. */
export const AIRPORT_WORDS: readonly VocabWord[] = [
  entry('w_passport', 'passport', '/ˈpæspɔːrt/', 'May I see your passport?'),
  entry('w_ticket', 'ticket', '/ˈtɪkɪt/', 'I need a ticket to Boston.'),
  entry('w_suitcase', 'suitcase', '/ˈsuːtkeɪs/', 'My suitcase is too heavy.'),
  entry('w_bag', 'bag', '/bæɡ/', 'I only have one bag.'),
  entry('w_seat', 'seat', '/siːt/', 'Is this seat free?'),
  entry('w_window', 'window', '/ˈwɪndoʊ/', 'I like to sit by the window.'),
  entry('w_gate', 'gate', '/ɡeɪt/', 'Please go to gate twelve.'),
  entry('w_aisle', 'aisle', '/aɪl/', 'An aisle seat, please.'),
  entry('w_flight', 'flight', '/flaɪt/', 'Our flight leaves at nine.'),
  entry('w_boarding_pass', 'boarding pass', '/ˈbɔːrdɪŋ pæs/', 'Here is your boarding pass.'),
];

/** What the other samples name beside the two sets: the talk in the café, the path's units, the library. */
export const OTHER_WORDS: readonly VocabWord[] = [
  entry('w_please', 'please', '/pliːz/', 'Two teas, please.'),
  entry('w_thank_you', 'thank you', '/ˈθæŋk juː/', 'Thank you for your help.'),
  entry('w_eleven', 'eleven', '/ɪˈlevən/', 'The bus leaves at eleven.'),
  entry('w_twelve', 'twelve', '/twelv/', 'My son is twelve.'),
  entry('w_fifteen', 'fifteen', '/ˌfɪfˈtiːn/', 'It takes fifteen minutes.'),
  entry('w_twenty', 'twenty', '/ˈtwenti/', 'That is twenty dollars.'),
  entry('w_first', 'first', '/fɜːrst/', 'My birthday is on the first of May.'),
  entry('w_street', 'street', '/striːt/', 'I live on a small street.'),
  entry('w_house', 'house', '/haʊs/', 'My house is number eleven.'),
  entry('w_shop', 'shop', '/ʃɑːp/', 'The shop sells bread.'),
  entry('w_city', 'city', '/ˈsɪti/', 'This bus goes to the city.'),
  entry('w_leave', 'leave', '/liːv/', 'We leave at twelve.'),
  entry('w_door', 'door', '/dɔːr/', 'Please wait at the door.'),
  entry('c_my_name_is', 'my name is', '/maɪ neɪm ɪz/', 'Hello, my name is Lan.'),
];
