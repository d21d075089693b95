/*
 * Checks that the sample services answer in a form the real gateway could have sent. Each case
 * asks a service, rewrites the answer into the gateway's naming with `asSent`, parses that with
 * the schema for real answers and expects the original back. A member that the schema drops, fills
 * in or converts to something else makes the comparison fail. `toEqual` overlooks members that are
 * `undefined`, so a missing member and an undefined one count as equal.
 */
import * as v from 'valibot';
import { i18n } from '@/core/i18n';
import { isRecord } from '@/core/is-record';
import type { Take } from '@/sound/device.types';
import { contentResponse } from '../http/account/content.records';
import { enrollmentListResponse } from '../http/account/enrollment.records';
import { meResponse, weeklyGoalResponse } from '../http/account/profile.records';
import {
  lookupResponse,
  suggestionsResponse,
  summaryResponse,
  turnResponse,
} from '../http/conversation/conversation.records';
import { customScenariosResponse, topicsResponse } from '../http/conversation/scenarios.records';
import { examsResponse, homeResponse, lessonResponse, skillResponse } from '../http/exam/exam.records';
import { attemptResponse } from '../http/exam/exam-attempt.records';
import { readinessResponse, realScoresResponse, weekPlanResponse } from '../http/exam/exam-planning.records';
import { practiceResponse } from '../http/home/practice.records';
import { skillsResponse } from '../http/home/skills.records';
import { todayResponse } from '../http/home/today.records';
import { catchSoundResponse } from '../http/lab/games.records';
import { prosodyResponse } from '../http/lab/prosody.records';
import { soundMapResponse } from '../http/lab/sound-map.records';
import { checkAttemptResponse } from '../http/path/checks.records';
import { placementOutcomeResponse, placementRunsResponse } from '../http/placement/placement.records';
import {
  nativeResponse,
  sizeTestStartResponse,
  tierUpResponse,
  vocabProgressResponse,
  vocabSetResponse,
  vocabTodayResponse,
  vocabWordOneResponse,
  vocabWordsResponse,
} from '../http/vocabulary/vocab.records';
import { filmsForWordsResponse, sceneResponse, scenesResponse } from '../http/vocabulary/vocab-scenes.records';
import type { DataServices } from '../registry.types';
import { createSampleServices } from '../sample-services';

// Takes the simulated waiting out of all cases. Jest lifts this call above the imports; otherwise
// the services would already have loaded the real `delay`.
jest.mock('./delay', () => ({ delay: async () => {} }));

/** The answer as the gateway would have written it. */
function asSent(value: unknown): unknown {
  // Arrays have to be walked through here, so that records inside a list are renamed too. Whatever
  // is neither an array nor a record is returned as it is.
  if (Array.isArray(value)) return value.map(asSent);
  if (!isRecord(value)) return value;
  // Names of people and keys of texts stay as they are.
  const rename = (name: string) =>
    /^[a-z]+([A-Z0-9][a-z0-9]*)+$/.test(name) ? name.replace(/([a-z0-9])([A-Z])/g, '$1_$2').toLowerCase() : name;
  // Only lower camel case names change, and at every depth: `weekStart` becomes `week_start`,
  // while `minutes`, `accent.us` and `w_water` don't fit the pattern and stay. A digit alone
  // starts no new part, so a name like `part2` stays as well. Values are never renamed, only the
  // names they stand under.
  return Object.fromEntries(Object.entries(value).map(([name, member]) => [rename(name), asSent(member)]));
}

/**
 * An empty object is enough, since the sample conversation never looks at the take.
 */
const take = {} as Take;
/**
 * Turns, suggestions, lookups and summaries need a session that exists, so each of these cases
 * opens its own first.
 */
const talk = async ({ conversation }: DataServices) => (await conversation.start('airport')).sessionId;

/**
 * The result of `ask` is `unknown` so that services with quite different answers fit into one
 * table. The types therefore don't tie an answer to its schema; only the parse in the test does.
 */
type Answer = [schema: v.GenericSchema, ask: (samples: DataServices) => Promise<unknown>, onlyMember?: string];

/** Of the samples that are written as the app reads them. `onlyMember`: under which name the gateway sends the answer. */
const ANSWERS: Record<string, Answer> = {
  profile: [meResponse, ({ profile }) => profile.get()],
  'weekly goal': [weeklyGoalResponse, ({ profile }) => profile.weeklyGoal()],
  enrollments: [enrollmentListResponse, ({ enrollment }) => enrollment.list()],
  content: [contentResponse, ({ content }) => content.load()],
  today: [todayResponse, ({ today }) => today.today()],
  skills: [skillsResponse, ({ skills }) => skills.list()],
  practice: [practiceResponse, ({ practice }) => practice.overview()],
  'sound map': [soundMapResponse, ({ soundMap }) => soundMap.map()],
  games: [catchSoundResponse, ({ games }) => games.catchSound(), 'contrasts'],
  prosody: [prosodyResponse, ({ prosody }) => prosody.get('a')],
  topics: [topicsResponse, ({ scenarios }) => scenarios.topics(), 'topics'],
  'own scenarios': [customScenariosResponse, ({ scenarios }) => scenarios.listCustom(), 'items'],
  turn: [turnResponse, async (samples) => samples.conversation.submitTurn(await talk(samples), take)],
  suggestions: [
    suggestionsResponse,
    async (samples) => samples.conversation.suggestions(await talk(samples)),
    'suggestions',
  ],
  lookup: [lookupResponse, async (samples) => samples.conversation.lookup(await talk(samples), 'seat', 'a0')],
  summary: [summaryResponse, async (samples) => samples.conversation.end(await talk(samples))],
  'words of today': [vocabTodayResponse, ({ vocab }) => vocab.today()],
  'word list': [vocabWordsResponse, ({ vocab }) => vocab.words('learned')],
  word: [vocabWordOneResponse, ({ vocab }) => vocab.word('w_water')],
  expression: [vocabWordOneResponse, ({ vocab }) => vocab.word('x_find_out__learn')],
  'word set': [vocabSetResponse, ({ vocab }) => vocab.set('cafe')],
  'word progress': [vocabProgressResponse, ({ vocab }) => vocab.progress()],
  'size test': [sizeTestStartResponse, ({ vocab }) => vocab.sizeTestStart()],
  'tier up': [tierUpResponse, ({ vocab }) => vocab.tierUpStatus()],
  scenes: [scenesResponse, ({ vocab }) => vocab.scenes('film'), 'items'],
  film: [sceneResponse, ({ vocab }) => vocab.scene('night_train')],
  clip: [sceneResponse, ({ vocab }) => vocab.scene('mock_scene')],
  voices: [sceneResponse, ({ vocab }) => vocab.scene('n_mock_wifi')],
  'films with words': [filmsForWordsResponse, ({ vocab }) => vocab.filmsForWords(['c_im_from'])],
  expressions: [nativeResponse, ({ vocab }) => vocab.native()],
  'placement runs': [placementRunsResponse, ({ placement }) => placement.runs(), 'items'],
  placement: [placementOutcomeResponse, ({ placement }) => placement.outcome()],
  check: [checkAttemptResponse, ({ checks }) => checks.start('stage', null)],
  exams: [examsResponse, ({ exam }) => exam.list(), 'exams'],
  'exam home': [homeResponse, ({ exam }) => exam.home('ielts')],
  'exam skill': [skillResponse, ({ exam }) => exam.skill('ielts', 'reading')],
  'exam lesson': [lessonResponse, ({ exam }) => exam.lesson('ielts', 'l.01')],
  'exam attempt': [attemptResponse, ({ exam }) => exam.startAttempt('ielts', 'mock.01')],
  'exam readiness': [readinessResponse, ({ exam }) => exam.readiness('ielts')],
  'exam scores': [realScoresResponse, ({ exam }) => exam.realScores('ielts')],
  'exam week': [weekPlanResponse, ({ exam }) => exam.weekPlan('ielts')],
};

// Each entry becomes a test of its own, with its key in place of `%s`, so a further answer needs
// no more than a further entry. The services are created anew for each case, and nothing that one
// case starts or changes there is seen by the next.
it.each(Object.entries(ANSWERS))('answers with what a gateway could send: %s', async (_name, [schema, ask, member]) => {
  // Awaited before the services are created, so that whatever they choose by the app's language is
  // chosen for Vietnamese.
  await i18n.changeLanguage('vi');
  const answer = await ask(createSampleServices());
  // The wrapper goes on after the renaming. For `topics` the schema gets `{ topics: sent }`, and
  // what it returns is compared with the answer as the service gave it, without the wrapper.
  const sent = asSent(answer);
  expect(v.parse(schema, member ? { [member]: sent } : sent)).toEqual(answer);
});
