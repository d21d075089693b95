/*
 * Runs cases against two services, the practice overview and the sound map; each case makes one
 * call and states the expected request, the answer to feed back, and the record or failure that
 * should follow.
 */
import { createHttpSoundMap } from '../lab/sound-map';
import { testCalls } from '../testing';
import { createHttpPractice } from './practice';

/**
 * Serves as both answer and expected record, since its members pass through unchanged.
 */
const focus = [{ ipa: 'θ', level: 'bad', word: 'think', note: 'oftenWrong' }];

testCalls('practice overview', createHttpPractice, [
  {
    name: 'loads the sounds to work on',
    call: (practice) => practice.overview(),
    request: { method: 'GET', path: '/v1/practice' },
    answer: { focus, map_good: 3, map_total: 44 },
    record: { focus, mapGood: 3, mapTotal: 44 },
  },
  {
    name: 'refuses a map without sounds',
    // map_total must exceed 0; a map_good of 0 alone would pass.
    call: (practice) => practice.overview(),
    request: { method: 'GET', path: '/v1/practice' },
    answer: { focus, map_good: 0, map_total: 0 },
    fails: 'bad_response',
  },
]);

testCalls('sound map', createHttpSoundMap, [
  {
    name: 'loads vowels and consonants',
    call: (soundMap) => soundMap.map(),
    request: { method: 'GET', path: '/v1/sound-map' },
    answer: { vowels: [{ ipa: 'iː', level: 'good' }], consonants: [] },
    record: { vowels: [{ ipa: 'iː', level: 'good' }], consonants: [] },
  },
]);
