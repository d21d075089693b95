import { testCalls } from '../testing';
import { createHttpVocabBranches } from './vocab-branches';

const branch = { tier: 0, title: 'First words', learned: 3, total: 9 };

testCalls('vocabulary branches', createHttpVocabBranches, [
  {
    name: 'reads an empty answer',
    call: (vocabBranches) => vocabBranches.get(),
    request: { method: 'GET', path: '/v1/vocab/branches' },
    answer: {},
    record: { core: [], exam: [], extension: null },
  },
  {
    name: 'reads branches',
    call: (vocabBranches) => vocabBranches.get(),
    request: { method: 'GET', path: '/v1/vocab/branches' },
    answer: { core: [branch], exam: [{ ...branch, scale_to: 6 }], extension: { learned: 0, total: 5 } },
    record: {
      core: [{ ...branch, stage: null }],
      exam: [{ ...branch, stage: null, topics: [], scaleFrom: null, scaleTo: 6 }],
      extension: { learned: 0, total: 5 },
    },
  },
]);
