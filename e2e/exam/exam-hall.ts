import type { Page } from 'playwright-core';
import type { GatewayAnswer, ReceivedRequest } from '../../src/services/http/testing/gateway';
import { openSchool, refusal } from '../harness/school';

export const ATTEMPT = '/exam/attempt?exam=general&id=a1';

type Skill = 'listening' | 'reading' | 'writing' | 'speaking';
type Texts = Record<string, string>;
type Question = { id: string; text: string; transcript?: string; seconds?: number };

const gap = (n: number, stem: string) => ({ n, type: 'gap', stem, word_limit: 2 });
const options = (n: number, stem: string, ...texts: string[]) => ({
  n,
  type: 'choice',
  stem,
  options: texts.map((text, place) => ({ id: 'ABC'[place], text })),
});

const LISTENING = [
  {
    id: 'p1',
    title: 'At the station',
    line_count: 3,
    questions: [gap(1, 'The train leaves from platform …'), options(2, 'How does she pay?', 'By card', 'In cash')],
  },
];
const READING = [
  {
    id: 'r1',
    title: 'Bees in the city',
    paragraphs: [
      { label: 'A', text: 'More and more people keep bees on the [[1]] of their houses. '.repeat(2) },
      { label: 'B', text: 'Parks and gardens flower from March to October, so the bees never go hungry. '.repeat(12) },
    ],
    questions: [gap(1, 'Where are the bees kept?'), options(2, 'City bees find …', 'more food', 'less food')],
  },
];
const TASKS = [
  { id: 't1', kind: 'letter', prompt: 'Write to a friend.', min_words: 20, tone: 'informal', bullets: ['Invite them'] },
  { id: 't2', kind: 'essay', prompt: 'Should cities keep bees?', min_words: 250 },
];

/** A WAV file of so many milliseconds of silence. */
function silence(ms: number): string {
  const file = Buffer.alloc(44 + 16 * ms);
  file.write('RIFF____WAVEfmt ');
  file.writeUInt32LE(file.length - 8, 4);
  for (const [place, value] of [16, 0x10001, 8000, 16_000, 0x100002].entries())
    file.writeUInt32LE(value, 16 + 4 * place);
  file.write('data', 36);
  file.writeUInt32LE(file.length - 44, 40);
  return `data:audio/wav;base64,${file.toString('base64')}`;
}

type HallOptions = {
  skills: Skill[];
  /** Sections of a mock run to a deadline; those of a level check count the time in which they are open. */
  kind?: 'mock' | 'diagnostic';
  seconds?: number;
};

/** A gateway with one attempt at an exam, which remembers what it was sent. */
export async function openExamHall({ skills, kind = 'mock', seconds = 600 }: HallOptions) {
  const sections = skills.map((skill) => ({
    key: skill,
    status: 'open',
    deadline: null as number | null,
    activeS: 0,
    draft: null as { answers?: Texts; texts?: Texts; cursor?: object | null } | null,
    /** The answers or texts that were submitted, and when the last of them came. */
    handedIn: {} as Texts,
    handedInAt: 0,
  }));
  const questions: Question[] = [{ id: 'q1', text: 'Where do you live?' }];
  const hall = {
    status: 'open',
    questions,
    /** The question and the size of each take that counted. */
    takes: [] as { questionId: string; bytes: number }[],
    /** No request arrives. */
    isGone: false,
    /** The next request whose path ends so is carried out, and its answer lost. */
    losesAnswerTo: null as string | null,
    isTokenKnown: true,
    /** The recording's second line goes on for minutes, so that a journey can stop in it. */
    hasLongLine: false,
    section(skill: Skill) {
      const found = sections.find(({ key }) => key === skill);
      if (!found) throw new Error(`The attempt has no ${skill}.`);
      return found;
    },
  };

  const contents = {
    listening: { parts: LISTENING },
    reading: { passages: READING },
    writing: { tasks: TASKS },
    speaking: { parts: [{ id: 's1', mode: 'follow_up', max_turns: 2, questions }] },
  };

  function attempt(): GatewayAnswer {
    const open = sections.find(({ status }) => status === 'open');
    if (open && kind === 'mock') open.deadline ??= Date.now() + seconds * 1000;
    const view = sections.map(({ key, status, deadline, activeS, draft }) => ({
      key,
      skill: key,
      status,
      minutes: seconds / 60,
      pausable: kind === 'diagnostic',
      deadline_at: deadline && new Date(deadline).toISOString(),
      active_s: activeS,
      draft,
      ...contents[key],
    }));
    const result = hall.status === 'open' ? null : { overall: { band: 6 }, skills: {}, weak: [], next: null };
    return {
      json: { id: 'a1', kind, item_id: 'm1', title: 'Mock test 1', status: hall.status, sections: view, result },
    };
  }

  function hear({ form, files }: ReceivedRequest): GatewayAnswer {
    const question = questions.find(({ id }) => id === form?.['question_id']);
    if (!question) return refusal(422, 'validation_error');
    const bytes = files?.['audio']?.bytes.length ?? 0;
    hall.takes.push({ questionId: question.id, bytes });
    question.transcript = `${question.transcript ?? ''} Take ${hall.takes.length}.`.trim();
    question.seconds = (question.seconds ?? 0) + bytes / 32_000;
    if (questions.length === 1) questions.push({ id: 'q2', text: 'What do you like about it?' });
    const next = questions[questions.indexOf(question) + 1] ?? null;
    return { json: { ...question, question_id: question.id, next_question: next } };
  }

  function carryOut(request: ReceivedRequest): GatewayAnswer {
    const [, key, operation] = /\/attempts\/a1(?:\/sections\/(\w+))?\/?(.*)$/.exec(request.path) ?? [];
    if (operation === undefined) return refusal(404, 'not_found');
    if (operation === 'finish') hall.status = 'finished';
    if (!key) return attempt();
    if (operation.endsWith('/audio')) {
      return { json: { audio_url: silence(hall.hasLongLine && operation.endsWith('/1/audio') ? 120_000 : 200) } };
    }

    const section = hall.section(key as Skill);
    const body = request.json as { active_s?: number; answers?: Texts; task_id: string; text: string };
    if (section.status === 'done')
      return operation === 'draft' ? { json: { saved: false } } : refusal(409, 'section_closed');
    if (operation === 'speaking') return hear(request);
    if (operation === 'draft') {
      const { active_s: activeS = section.activeS, ...draft } = body;
      Object.assign(section, { activeS, draft: { ...section.draft, ...draft } });
      return { json: { saved: true } };
    }
    Object.assign(section.handedIn, operation === 'writing' ? { [body.task_id]: body.text } : body.answers);
    section.handedInAt = Date.now();
    if (operation !== 'writing' || TASKS.every(({ id }) => id in section.handedIn)) section.status = 'done';
    return attempt();
  }

  const school = await openSchool((request) => {
    if (hall.isGone) return { drop: true };
    if (!hall.isTokenKnown) return { status: 401 };
    const answer = carryOut(request);
    if (!hall.losesAnswerTo || !request.path.endsWith(hall.losesAnswerTo)) return answer;
    hall.losesAnswerTo = null;
    // The browser withholds this answer from the page. Over a broken connection it would send the request again.
    return { ...answer, headers: { 'access-control-allow-origin': 'http://nobody.test' } };
  });
  school.journey.expectedErrors = /Failed to load resource|nobody\.test/;
  return Object.assign(hall, { school });
}

export type ExamHall = Awaited<ReturnType<typeof openExamHall>>;

/** The seconds that the clock on the page shows. */
export async function clockOf(page: Page): Promise<number> {
  const [minutes = 0, seconds = 0] = (await page.getByRole('timer').innerText()).split(':').map(Number);
  return 60 * minutes + seconds;
}

/** Brings a section's end near. The app hears of it when it comes to the front, where it asks for the attempt. */
export async function endSoon(hall: ExamHall, page: Page, skill: Skill) {
  hall.section(skill).deadline = Date.now() + 6000;
  const answer = page.waitForResponse((response) => response.url().endsWith('/attempts/a1'));
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await answer;
}

/** Records a take of about two seconds. */
export async function talk(page: Page, button = 'Record your answer') {
  await page.getByRole('button', { name: button }).click();
  await page.getByRole('timer', { name: /^0:([01]\d|2[0-7]) left/ }).waitFor();
  await page.getByRole('button', { name: 'Stop recording' }).click();
}
