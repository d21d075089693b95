/*
 * Checks the sound game: loading the contrasts, refusing a negative count of rounds, and sending
 * the rounds played.
 */
import { testCalls } from '../testing';
import { createHttpGames } from './games';

const contrast = { sound_a: 'iː', sound_b: 'ɪ', level: 'none', n: 0 };
const contrastRead = { soundA: 'iː', soundB: 'ɪ', level: 'none', n: 0 };

testCalls('sound game', createHttpGames, [
  {
    name: 'loads the contrasts',
    // onlyMember unwraps the answer, so the record is the array itself.
    call: (games) => games.catchSound(),
    request: { method: 'GET', path: '/v1/games/catch-sound' },
    answer: { contrasts: [contrast] },
    record: [contrastRead],
  },
  {
    name: 'refuses fewer rounds than none',
    // One bad entry fails the whole list, since nothing drops entries singly as the steps of the
    // day's plan do.
    call: (games) => games.catchSound(),
    request: { method: 'GET', path: '/v1/games/catch-sound' },
    answer: { contrasts: [{ ...contrast, n: -1 }] },
    fails: 'bad_response',
  },
  {
    name: 'records rounds in their order',
    // p2 goes before p1, so sorting the rounds by id would fail this case.
    call: (games) =>
      games.recordCatchSound([
        { pairId: 'p2', played: 'a', picked: 'b' },
        { pairId: 'p1', played: 'b', picked: 'b' },
      ]),
    request: {
      method: 'POST',
      path: '/v1/games/catch-sound/results',
      body: {
        rounds: [
          { pair_id: 'p2', played: 'a', picked: 'b' },
          { pair_id: 'p1', played: 'b', picked: 'b' },
        ],
      },
    },
    answer: { contrasts: [] },
    record: [],
  },
]);
