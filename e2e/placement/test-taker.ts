import type { Page } from 'playwright-core';
import type { Respond } from '../../src/services/http/testing/gateway';
import { holdToSpeak, press } from '../harness/learner';
import { enrolment, openSchool, type School } from '../harness/school';

/** Opens the app as a new learner who has answered everything up to the microphone step. */
export const arriveAtMic = (page: Page, selfReport: number) =>
  page.addInitScript((level) => {
    if (localStorage.length > 0) return;
    sessionStorage.setItem('learn.token', 'token');
    sessionStorage.setItem('learn.account', 'u');
    localStorage.setItem('app\\account.id', 'u');
    localStorage.setItem('app\\guide.voice', 'false');
    localStorage.setItem('app\\onboarding.selfReport', String(level));
    localStorage.setItem('app\\onboarding.step', 'goal');
  }, selfReport);

export const see = (page: Page, text: string | RegExp) => page.getByText(text).filter({ visible: true }).waitFor();

export async function readAloud(page: Page, sentence: string | RegExp) {
  await see(page, sentence);
  await holdToSpeak(page, 'Hold to read aloud', 'Recording… release when done', 2500);
}

export async function answerAloud(page: Page, n: number) {
  await see(page, new RegExp(`^Question ${n}/\\d+\\. Speak`));
  await press(page, 'Tap to start speaking');
  await see(page, /^0:0[3-9] \//);
  await press(page, 'Tap to stop speaking');
}

export async function pickWord(page: Page, n: number, total: number) {
  await see(page, `Question ${n}/${total}`);
  await page.getByRole('radio').first().click();
  await press(page, n === total ? 'Finish listening' : 'Next question');
}

export const ANSWERS = 'POST /v1/placement/answers';
export const FORM = 'GET /v1/placement/form';
export const RESULT = 'GET /v1/placement/result';

export const form = (level: number, sentences: string[], more = {}) => ({
  json: {
    attempt: 0,
    test_level: level,
    sentences: sentences.map((text, place) => ({ id: `s${place + 1}`, text, max_seconds: 10 })),
    listen_pick: { items: [{ id: 'l1', text: 'cat', choices: ['cat', 'dog', 'bike', 'gadget'] }] },
    questions: [{ id: 'q1', text: 'Where do you live?', max_seconds: 20 }],
    ...more,
  },
});

export const outcome = (more = {}) => ({
  json: {
    run_id: 'run',
    listening: 'B1',
    speaking: 'A2',
    goals: ['finalSounds'],
    weak_phonemes: ['θ'],
    track: 'core',
    ...more,
  },
});

/** The item that a request answers. */
export const itemOf = ({ form }: School['requests'][number]) =>
  String(form?.sentence_id ?? form?.question_id ?? form?.item_id);

/** A gateway for the test. `respond` is asked about the answers and the result. */
export async function openTestSchool(respond: Respond): Promise<School> {
  const school = await openSchool((request) =>
    request.path.startsWith('/v1/placement/') ? respond(request) : { status: 404 },
  );
  Object.assign(school.answers, {
    'POST /v1/placement/skip': { status: 204 },
    'POST /v1/enrollments': { json: enrolment('yue') },
  });
  return school;
}

export const sentTo = ({ requests }: School, line: string) =>
  requests.filter(({ method, path }) => `${method} ${path}` === line);
