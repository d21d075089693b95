/*
 * Checks the two grading calls of the lab: the form they send, the flattened record that comes
 * back, and how they fail.
 */
import { TAKE, testCalls } from '../testing';
import { createHttpLab } from './lab';

/**
 * The engine's "error" reads as level "bad". With no accuracy the word's score is null, yet it
 * still counts in badCount and becomes fixFirst.
 */
const pronounce = { engine_version: 'e1', sentence: { accuracy: 80 }, words: [{ word: 'cat', level: 'error' }] };
const cat = { text: 'cat', ipa: null, score: null, level: 'bad', phonemes: [] };

testCalls('lab', createHttpLab, [
  {
    name: 'grades a sentence of the lab',
    call: (lab) => lab.assess('l1', TAKE),
    request: { method: 'POST', path: '/v1/lab/assessments', form: { sentence_id: 'l1' } },
    answer: { assessment_id: 'a1', pronounce },
    record: {
      engineVersion: 'e1',
      unavailable: [],
      understandable: 80,
      accent: null,
      fluency: null,
      words: [cat],
      badCount: 1,
      fixFirst: cat,
      assessmentId: 'a1',
    },
  },
  {
    name: 'refuses a grading that it cannot read',
    // One unreadable word fails the whole assessment instead of being left out.
    call: (lab) => lab.assessFree('Xin chào', TAKE),
    request: { method: 'POST', path: '/v1/lab/free-sentence', form: { text: 'Xin chào' } },
    answer: { assessment_id: 'a1', pronounce: { ...pronounce, words: [{ word: '' }] } },
    fails: 'bad_response',
  },
  {
    name: 'sends nothing without a recording',
    // No request is listed, because the call has to fail before anything is sent.
    call: (lab) => lab.assess('l1', { ...TAKE, uri: null }),
    fails: 'validation_error',
  },
]);
