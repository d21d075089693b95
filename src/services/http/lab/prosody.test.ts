/*
 * Checks the prosody service's path, the renaming of the stress members, and the refusal to load
 * without a take.
 */
import { testCalls } from '../testing';
import { createHttpProsody } from './prosody';

const view = { sentence: 'Hello.', model: [0, 1], learner: [1, 0], labels: [{ text: 'Hello', at: 0.5 }] };
const stress = { word: 'hello', syllables: ['hel', 'lo'] };

testCalls('prosody', createHttpProsody, [
  {
    name: 'loads the intonation of a take',
    // The slash in the id must be sent as %2F, or it would split the path.
    call: (prosody) => prosody.get('a/1'),
    request: { method: 'GET', path: '/v1/lab/assessments/a%2F1/prosody' },
    answer: { ...view, stress: { ...stress, model_index: 1, learner_index: 0 } },
    record: { ...view, stress: { ...stress, modelIndex: 1, learnerIndex: 0 } },
  },
  { name: 'asks nothing without a take', call: (prosody) => prosody.get(''), fails: 'validation_error' },
]);
