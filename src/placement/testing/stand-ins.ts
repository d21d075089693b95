import type { PlacementForm, PlacementPath } from '@/services/http/placement/placement.records';
import { MOCK_LISTEN_PICK, MOCK_WRITING_PROMPT } from '@/services/mock/placement/data';
import type { Take } from '@/sound/device.types';

export const TAKE: Take = {
  uri: 'file:///take.wav',
  durationMs: 2000,
  summary: { noiseDb: -70, speechDb: -30, snrDb: 40, windows: 20 },
  verdict: 'ok',
};

export const FORM: PlacementForm = {
  attempt: 0,
  testLevel: 2,
  earlyExitAfter: 2,
  sentences: ['s1', 's2', 's3'].map((id) => ({ id, text: `Text of ${id}`, maxSeconds: 8 })),
  listenPick: MOCK_LISTEN_PICK.slice(0, 3),
  questions: ['q1', 'q2'].map((id) => ({ id, text: `Text of ${id}`, maxSeconds: 20 })),
  done: [],
};

const OPTIONS = ['yes', 'no'].map((text) => ({ id: text, text }));

export const PATH: PlacementPath = {
  parts: ['read', 'listen', 'reading', 'writing'],
  reading: { index: 0, total: 1, done: false, item: { id: 'r1', passage: null, stem: 'Is it?', options: OPTIONS } },
  writing: { done: false, prompt: MOCK_WRITING_PROMPT },
};
