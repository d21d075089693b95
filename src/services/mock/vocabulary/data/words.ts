/*
 * Holds the plain words and fixed phrases, grouped by where they are used: today's set, the
 * reviews, the airport, the film and the rest. Each goes through `entry` with its id, text,
 * pronunciation and whatever differs from the defaults. The scenes reuse these same records: the
 * café takes the first of today's words, so coffee has to stay in front, and the film takes
 * FILM_WORDS whole. That list is also spread into OTHER_WORDS and so must be declared before it.
 */
import type { GrammarReviewItem, VocabWord, WordFrame } from '../../../http/vocabulary/vocab.records';
import { entry, INTERVALS } from './entry';

/**
 * The three underscores mark the gap that `order` fills. Both places must use the same mark, or
 * the sentence would keep its gap.
 */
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
  entry('w_coffee', 'coffee', '/ˈkɔːfi/', { frame: order('a coffee') }),
  entry('w_juice', 'juice', '/dʒuːs/', { frame: order('a juice') }),
  entry('w_water', 'water', '/ˈwɔːtər/', { frame: order('some water'), note: 'uncountable' }),
  entry('w_bread', 'bread', '/bred/', { note: 'uncountable' }),
  entry('w_tea', 'tea', '/tiː/', { frame: order('some tea'), note: 'uncountable' }),
  entry('w_small', 'small', '/smɔːl/', { forms: ['smaller', 'smallest'] }),
  entry('c_id_like', "I'd like", '/aɪd laɪk/'),
  entry('c_to_go', 'to go', '/tə ɡoʊ/', {
    variants: [{ region: 'GB', text: 'to take away' }],
  }),
];

/**
 * Unlike today's new words, each of these states a stage and its intervals, since it has been met
 * before. Their order is the order in which `today` offers them for review.
 */
export const REVIEW_WORDS: readonly VocabWord[] = [
  entry('w_check', 'check', '/tʃek/', {
    stage: 'recognized',
    variants: [{ region: 'GB', text: 'bill' }],
    nextS: INTERVALS,
  }),
  entry('c_how_much', 'how much', '/haʊ mʌtʃ/', { stage: 'said', nextS: INTERVALS }),
  entry('w_milk', 'milk', '/mɪlk/', { stage: 'seen', nextS: INTERVALS }),
];

/**
 * A sentence that was said wrongly, beside its correction. INTERVALS is copied before `hard` is
 * changed, because the words above share that object and would otherwise get the new value too.
 */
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
  entry('w_passport', 'passport', '/ˈpæspɔːrt/'),
  entry('w_ticket', 'ticket', '/ˈtɪkɪt/'),
  entry('w_suitcase', 'suitcase', '/ˈsuːtkeɪs/'),
  entry('w_bag', 'bag', '/bæɡ/'),
  entry('w_seat', 'seat', '/siːt/'),
  entry('w_window', 'window', '/ˈwɪndoʊ/'),
  entry('w_gate', 'gate', '/ɡeɪt/'),
  entry('w_aisle', 'aisle', '/aɪl/'),
  entry('w_flight', 'flight', '/flaɪt/'),
  entry('w_boarding_pass', 'boarding pass', '/ˈbɔːrdɪŋ pæs/'),
];

/** The words of the film. */
export const FILM_WORDS: readonly VocabWord[] = [
  entry('c_my_name_is', 'my name is', '/maɪ neɪm ɪz/'),
  entry('c_im_from', "I'm from", '/aɪm frʌm/'),
  entry('c_nice_to_meet_you', 'nice to meet you', '/naɪs tə miːt juː/'),
];

/** What the other samples name beside the two sets: the talk in the café, the path's units, the library. */
export const OTHER_WORDS: readonly VocabWord[] = [
  entry('w_please', 'please', '/pliːz/'),
  entry('w_thank_you', 'thank you', '/ˈθæŋk juː/'),
  entry('w_eleven', 'eleven', '/ɪˈlevən/'),
  entry('w_twelve', 'twelve', '/twelv/'),
  entry('w_fifteen', 'fifteen', '/ˌfɪfˈtiːn/'),
  entry('w_twenty', 'twenty', '/ˈtwenti/'),
  entry('w_first', 'first', '/fɜːrst/'),
  entry('w_street', 'street', '/striːt/'),
  entry('w_house', 'house', '/haʊs/'),
  entry('w_shop', 'shop', '/ʃɑːp/'),
  entry('w_city', 'city', '/ˈsɪti/'),
  entry('w_leave', 'leave', '/liːv/'),
  entry('w_door', 'door', '/dɔːr/'),
  ...FILM_WORDS,
];
