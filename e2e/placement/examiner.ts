import type { GatewayAnswer } from '../../src/services/http/testing/gateway';
import { enrolment, openSchool, refusal, type School } from '../harness/school';

type Request = School['requests'][number];
type Run = { answered: Set<string>; mayLeave: boolean };

export const ANSWERS = 'POST /v1/placement/answers';
export const FORM = 'GET /v1/placement/form';
export const RESULT = 'GET /v1/placement/result';

export const TAKEN = { json: {} };
export const TOO_HARD = { json: { early_exit: true } };
const NOT_FOUND = refusal(404, 'not_found');

/** The item that a request answers. */
export const itemOf = ({ form }: Request) => String(form?.sentence_id ?? form?.question_id ?? form?.item_id);

export const sentTo = ({ requests }: School, line: string) =>
  requests.filter(({ method, path }) => `${method} ${path}` === line);

/**
 * A gateway that keeps the run of a test. It gives the result when every part is answered, or when it has offered the
 * early exit and a sentence is missing. That closes the run, as a skip does: further answers are refused.
 */
export async function openExaminer() {
  const test = {
    level: 2,
    sentences: ['I like tea.'],
    picks: ['l1'],
    /** With four skills: the parts, and the one reading question and the writing task. */
    path: null as { parts: string[]; item: object; prompt: object } | null,
    /** What the result has besides the usual. */
    outcome: {},
    /** What is said to the next uploads of an item. */
    replies: new Map<string, GatewayAnswer[]>(),
  };
  let run: Run | null = null;
  let hasResult = false;

  const sentenceIds = () => test.sentences.map((_, place) => `s${place + 1}`);
  const has = (id: string) => run?.answered.has(id) ?? false;

  function isComplete() {
    if (run?.mayLeave && !sentenceIds().every(has)) return true;
    const items: Record<string, string[]> = { listen: test.picks, read: sentenceIds(), answer: ['q1'] };
    const parts = test.path?.parts ?? (test.level < 2 ? ['listen'] : test.level === 2 ? ['read'] : ['read', 'answer']);
    return parts.flatMap((part) => items[part] ?? [part]).every(has);
  }

  const reading = () => ({
    index: Number(has('reading')),
    total: 1,
    done: has('reading'),
    item: has('reading') ? null : test.path?.item,
  });

  function form() {
    run ??= { answered: new Set(), mayLeave: false };
    const { level, sentences, picks, path } = test;
    return {
      attempt: 0,
      test_level: level,
      sentences: sentences.map((text, place) => ({ id: `s${place + 1}`, text, max_seconds: 10 })),
      listen_pick: { items: picks.map((id) => ({ id, text: 'cat', choices: ['cat', 'dog', 'bike', 'gadget'] })) },
      questions: [{ id: 'q1', text: 'Where do you live?', max_seconds: 20 }],
      done: [...run.answered],
      ...(path && {
        path: { parts: path.parts, reading: reading(), writing: { done: has('writing'), prompt: path.prompt } },
      }),
    };
  }

  const outcome = () => ({
    run_id: 'run',
    listening: 'B1',
    speaking: 'A2',
    goals: ['finalSounds'],
    weak_phonemes: ['θ'],
    track: 'core',
    ...test.outcome,
  });

  function take(id: string, accepted: () => GatewayAnswer): GatewayAnswer {
    if (!run) return NOT_FOUND;
    const reply = test.replies.get(id)?.shift();
    if (reply?.status) return reply;
    run.answered.add(id);
    run.mayLeave ||= reply === TOO_HARD;
    return reply ?? accepted();
  }

  function respond(request: Request): GatewayAnswer {
    switch (`${request.method} ${request.path}`) {
      case FORM:
        return { json: form() };
      case ANSWERS:
        return take(itemOf(request), () => TAKEN);
      case 'POST /v1/placement/reading':
        return take('reading', () => ({ json: reading() }));
      case 'POST /v1/placement/writing':
        return take('writing', () => ({ status: 204 }));
      case 'POST /v1/placement/skip':
        run = null;
        return { status: 204 };
      case RESULT:
        if (run ? !isComplete() : !hasResult) return NOT_FOUND;
        run = null;
        hasResult = true;
        return { json: outcome() };
      case 'POST /v1/placement/apply':
        return hasResult ? { json: { ...outcome(), applied: true } } : NOT_FOUND;
      default:
        return { status: 404 };
    }
  }

  const school = await openSchool(respond);
  school.answers['POST /v1/enrollments'] = { json: enrolment('yue') };
  return { school, test };
}
