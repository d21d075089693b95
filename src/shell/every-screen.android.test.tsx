/*
 * Opens the address of each route file, of each entry in the screens table and of each path route
 * in the real router, one test per address. First prepare brings stores and services into the
 * state the screen needs, and may answer with a query for the address. The screen then gets four
 * seconds of fake time before the test looks for warnings, a wrong address, signs of trouble or
 * loading, too little text and a missing way out. A new route file is picked up by itself, but a
 * new parameter needs a sample.
 */
import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { renderRouter, screen } from 'expo-router/testing-library';
import { Platform } from 'react-native';
import { appConfig } from '@/core/app-config';
import { KEYS, storage } from '@/core/storage';
import { labPosition, labSession } from '@/lab/lab-session';
import { services } from '@/services';
import { MOCK_CONTENT } from '@/services/mock/account/content';
import type { Take } from '@/sound/device.types';
import { type LessonStep, lesson } from '@/vocab/lesson/lesson-store';
import { whyWrong } from '@/vocab/why-wrong/why-wrong-store';
import { refreshPathAccess } from './navigation/path-access';
import { PATH_ROUTES } from './navigation/path-routes';
import { SCREENS } from './navigation/screens';
import { endLocalSession } from './session-end';
import { pass } from './testing/walk';

const APP = join(__dirname, '..', 'app');
const files = readdirSync(APP, { recursive: true, encoding: 'utf8' })
  .map((file) => file.replaceAll('\\', '/'))
  .filter((file) => file.endsWith('.tsx') && !file.endsWith('_layout.tsx'));

const EXAM = 'ielts';
const AIM = { variant: 'academic', targetBand: 6.5, floor: null, minutesPerDay: 30 };
const UNIT = 'num_11_20';
const FIRST_CHECK = 'mock-check-1';

/** Something of the sample data for each parameter of an address. */
const SAMPLES: [string, string][] = [
  ['library/[id]', 'library/lib_bus_times'],
  ['[scenarioId]', 'airport'],
  ['[word]', 'third'],
  ['scene/[id]', 'scene/night_train'],
  ['[unit]', UNIT],
  ['[block]', 'listen'],
  ['[stage]', 'foundation'],
  ['[point]', 'plural_s'],
  ['check/[id]', `check/${FIRST_CHECK}`],
];

/**
 * Fills in the samples, then strips groups, index and the file ending: library/[id].tsx becomes
 * /library/lib_bus_times. Nothing is left of /index.tsx, hence the fallback to the root. Samples
 * for [id] carry their folder, because several folders use that name.
 */
const addressOf = (file: string) =>
  SAMPLES.reduce((address, [name, sample]) => address.replace(name, sample), `/${file}`).replace(
    /\/\(\w+\)|\/index|\.tsx/g,
    '',
  ) || '/';

/**
 * The spread leaves a function for each route that takes a parameter. The type wants strings, so
 * such a route fails the type check until it gets a sample address here.
 */
const PATH_ADDRESSES: Record<keyof typeof PATH_ROUTES, string> = {
  ...PATH_ROUTES,
  goalFor: PATH_ROUTES.goalFor(EXAM),
  goalForHub: PATH_ROUTES.goalForHub(EXAM),
  unit: PATH_ROUTES.unit(UNIT),
  block: PATH_ROUTES.block(UNIT, 'listen'),
  result: PATH_ROUTES.result(UNIT),
  practice: PATH_ROUTES.practice('plural_s'),
  libraryItem: PATH_ROUTES.libraryItem('lib_bus_times'),
  stage: PATH_ROUTES.stage('foundation'),
  stagePass: PATH_ROUTES.stagePass('foundation'),
  check: PATH_ROUTES.check('topic', 'numbers'),
  checkRun: PATH_ROUTES.checkRun(FIRST_CHECK),
  checkResult: PATH_ROUTES.checkResult(FIRST_CHECK),
  grammarPoint: PATH_ROUTES.grammarPoint('plural_s', 'One and many'),
};

/**
 * A set, because the same address can come from more than one of the three sources and needs only
 * one test.
 */
const addresses = new Set([
  ...files.map(addressOf),
  ...Object.values(SCREENS).map(({ href }) => href),
  ...Object.values(PATH_ADDRESSES),
]);
const entry = files.filter((file) => /^\((auth|onboarding)\)/.test(file)).map(addressOf);

/**
 * Matches the root too, as the group is optional. These addresses are expected to end at /today
 * instead of staying where they are.
 */
const LEADS_HOME = /^\/(\+not-found|dev\/(crash|gallery|reset|skip))?$/;
const ON_THE_PATH = /^\/(path|review|progress|library)/;
/** Opened by a link or a reload, a screen has none below it: only its own button leads anywhere. */
const WAY_OUT = /^(back|close|leave|end|done|cancel|not now|say it correctly)\b/i;
const TROUBLE = /(could not|couldn't) (load|open)|not found|there is nothing here|went wrong/i;

/**
 * Puts an assessed take into the session, as if the learner had just read the first position's
 * sentence aloud.
 */
async function readAloud() {
  const take = { uri: null, durationMs: 3000 } as Take;
  const position = labPosition(labSession.get(), MOCK_CONTENT);
  const sentenceId = position.sentence.id;
  labSession.set({ sentenceId, position, take, result: await services.lab.assess(sentenceId, take) });
}

async function learnWordsUpTo(step: LessonStep) {
  const { id, words } = await services.vocab.set('cafe');
  lesson.start({ setId: id, title: null, words });
  // The step must be one that the lesson still has ahead, or this loop finds no end.
  while (lesson.get().step !== step) lesson.advance();
}

/**
 * Hands in an empty reading section, which is enough to get a finished attempt. The id goes into
 * the query of the result and review screens.
 */
async function finishExam(item: string) {
  const { id } = await services.exam.startAttempt(EXAM, item);
  await services.exam.submitAnswers(EXAM, id, 'reading', {});
  await services.exam.finish(EXAM, id);
  return id;
}

/** The sample course has no tones. */
function addTones() {
  const options = [
    { word: '妈', tone: '1' },
    { word: '麻', tone: '2' },
  ];
  const tones = [
    { id: '1', name: 'high', contour: [5] },
    { id: '2', name: 'rising', contour: [3, 5] },
  ];
  const drill = { startIndex: 0, tones, items: [{ id: 'ma', options }] };
  jest.spyOn(services.content, 'load').mockResolvedValue({ ...MOCK_CONTENT, tones: drill });
}

/** What a learner has done before they come to a screen. A text that it answers is the address's query. */
const BEFORE: Record<string, () => unknown> = {
  '/lab/result': readAloud,
  '/lab/prosody': readAloud,
  '/lab/tones': addTones,
  '/conversation/summary': async () => `sessionId=${(await services.conversation.start('airport')).sessionId}`,
  '/exam': () => services.exam.saveGoal(EXAM, { ...AIM, startMode: 'now', declaredBand: null, focusSkill: null }),
  '/exam/start': () => 'variant=academic&target=6.5',
  '/exam/skill': () => 'skill=reading',
  '/exam/lesson': () => 'item=r.01',
  '/exam/pretest': () => 'item=diag.01',
  '/exam/attempt': async () => `id=${(await services.exam.startAttempt(EXAM, 'r.01')).id}`,
  '/exam/result': async () => `id=${await finishExam('mock.01')}`,
  '/exam/review': async () => `id=${await finishExam('r.01')}&section=reading`,
  '/native/words': () => 'group=phrasal',
  '/vocab/pick': () => learnWordsUpTo('pick'),
  '/vocab/say': () => learnWordsUpTo('say'),
  '/vocab/frame': () => learnWordsUpTo('frame'),
  '/vocab/summary': () => 'set=cafe',
  '/vocab/why-wrong': () => whyWrong.set({ context: 'frame', said: 'A water', correct: ['Some water'] }),
  // The address names FIRST_CHECK before any check exists, so both entries count on start giving
  // out that very id.
  [PATH_ADDRESSES.checkRun]: () => services.checks.start('topic', 'numbers'),
  [PATH_ADDRESSES.checkResult]: async () =>
    services.checks.finish((await services.checks.start('topic', 'numbers')).id),
};

/**
 * The order matters: the old session ends first, access to the path is refreshed once its flag is
 * set, and the screen's own state comes last, so that none of the earlier steps can undo it.
 */
async function prepare(path: string) {
  appConfig.pathPreview = ON_THE_PATH.test(path);
  endLocalSession('left');
  storage.set(KEYS.onboarded, !entry.includes(path));
  await refreshPathAccess();
  return BEFORE[path]?.();
}

beforeAll(() => {
  expect(Platform.OS).toBe('android');
  jest.useFakeTimers();
});
// Also takes back the content with tones, which would otherwise reach the addresses after
// /lab/tones.
afterEach(() => jest.restoreAllMocks());

it.each([...addresses])('%s opens its screen, with content and a way out, without a warning', async (address) => {
  const complaints: unknown[] = [];
  for (const level of ['warn', 'error'] as const) {
    jest.spyOn(console, level).mockImplementation((...words) => complaints.push(words));
  }
  const [path = '', given] = address.split('?');
  // The clock is fake, so it has to move while prepare is running. Awaiting prepare first would
  // hang on any timer it waits for.
  const [prepared] = await Promise.all([prepare(path), jest.advanceTimersByTimeAsync(5000)]);
  // Only texts get through: false for a path outside the exam, undefined and the objects that some
  // preparations return are dropped. For /exam/lesson this gives exam=ielts&item=r.01.
  const query = [given, path.startsWith('/exam') && `exam=${EXAM}`, prepared]
    .filter((part) => typeof part === 'string')
    .join('&');

  const app = renderRouter(APP, { initialUrl: query ? `${path}?${query}` : path });
  for (let second = 0; second < 4; second += 1) await pass(1000);

  // The spies were set before prepare, so warnings from the preparation count as well.
  expect(complaints).toEqual([]);
  expect(app.getPathname()).toBe(LEADS_HOME.test(path) ? '/today' : path);
  expect(screen.queryAllByText(TROUBLE).map(({ props }) => props.children)).toEqual([]);
  expect(screen.queryAllByLabelText(/^Loading/)).toHaveLength(0);
  expect(screen.queryAllByText(/\p{L}/u).length).toBeGreaterThan(1);
  // Sign-in, onboarding and developer screens are let off the search for a tab or a button that
  // leads out.
  if (entry.includes(path) || path.startsWith('/dev/')) return;
  expect([...screen.queryAllByRole('tab'), ...screen.queryAllByRole('button', { name: WAY_OUT })]).not.toHaveLength(0);
});
