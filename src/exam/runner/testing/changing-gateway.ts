/*
 * Plays a gateway with memory for tests: the mocked operations read and change one list of held
 * sections, so a later request sees what earlier ones did. The returned functions work on the same
 * list directly, without passing through a mock. Call it inside a test, after `standInExam` has
 * set up its spies, since the `beforeEach` there resets every mock.
 */
import { ServiceError } from '@/services/errors';
import type { DraftUpdate } from '@/services/http/exam/exam-attempt.records';
import { attemptOf, type WireSection } from './attempts';
import { gateway } from './sit';

type Texts = Record<string, string>;
type Question = { id: string; seconds?: number; transcript?: string };
type Held = WireSection & {
  key: string;
  status: string;
  draft?: { answers?: Texts; texts?: Texts; saved_at?: string };
  handedIn?: Texts;
  tasks?: { id: string; text?: string }[];
  parts?: { questions: Question[] }[];
};

/** A gateway whose attempt changes as the real one's does: it keeps drafts, adds up takes and closes sections. */
export function standInChangingGateway(...sections: WireSection[]) {
  // Cloned so that shared fixtures stay unchanged. The section is spread last, so one passed
  // through `done` starts out closed.
  const held: Held[] = sections.map((section) => ({
    key: section.skill,
    status: 'open',
    ...structuredClone(section),
  }));
  const isFinished = { status: 'open' };
  // Each answer is parsed from a fresh copy; later changes to `held` don't reach attempts already
  // given out.
  const attempt = () => attemptOf(structuredClone(held), isFinished);

  // Returns the held object itself, not a copy, so a test that keeps it sees later changes.
  function section(key: string): Held {
    const found = held.find((one) => one.key === key);
    if (!found) throw new ServiceError('not_found');
    return found;
  }
  function openSection(key: string): Held {
    const found = section(key);
    if (found.status === 'done') throw new ServiceError('section_closed');
    return found;
  }
  // A draft for a closed section is turned down with `saved: false`, not an error. Otherwise its
  // members replace the stored ones of the same name and the rest stay; `activeS` is dropped.
  function save(key: string, { savedAt, activeS, ...draft }: DraftUpdate) {
    const found = section(key);
    if (found.status === 'done') return { saved: false };
    found.draft = { ...found.draft, ...(draft as object), ...(savedAt && { saved_at: savedAt }) };
    return { saved: true };
  }
  function hear(key: string, id: string, seconds: number) {
    const question = openSection(key)
      .parts?.flatMap(({ questions }) => questions)
      .find((one) => one.id === id);
    if (!question) throw new ServiceError('validation_error');
    // Takes add up: 2 seconds and then 3 give 5, with the transcript going from "said" to "said
    // said".
    question.seconds = (question.seconds ?? 0) + seconds;
    question.transcript = `${question.transcript ?? ''} said`.trim();
    return { questionId: id, transcript: question.transcript, seconds: question.seconds };
  }
  function submit(key: string, answers: Texts) {
    // `openSection` throws before anything is assigned, so a second submission can't overwrite the
    // first.
    Object.assign(openSection(key), { handedIn: answers, status: 'done' });
    return attempt();
  }
  /** A text that has come, before the grader says anything about it. */
  function holdText(key: string, id: string, text: string) {
    const found = openSection(key);
    found.tasks = found.tasks?.map((task) => (task.id === id ? { ...task, text } : task));
  }
  function submitText(key: string, id: string, text: string) {
    holdText(key, id, text);
    const found = section(key);
    found.handedIn = { ...found.handedIn, [id]: text };
    // An empty text counts as handed in; only a missing one keeps the section open. With tasks t1
    // and t2, sending t1 leaves it open and sending t2 closes it.
    if (found.tasks?.every((task) => found.handedIn?.[task.id] !== undefined)) found.status = 'done';
    return attempt();
  }

  // The implementations are async, so an error thrown by the helpers reaches the caller as a
  // rejected promise.
  gateway('attempt').mockImplementation(async () => attempt());
  gateway('saveDraft').mockImplementation(async (_exam, _id, key, draft) => save(key, draft));
  gateway('submitAnswers').mockImplementation(async (_exam, _id, key, answers) => submit(key, answers));
  gateway('submitWriting').mockImplementation(async (_exam, _id, key, task, text) => submitText(key, task, text));
  gateway('uploadSpeaking').mockImplementation(async (_exam, _id, key, question, take) =>
    hear(key, question, take.durationMs / 1000),
  );
  // What the learner does on another device, which had read the section before.
  return { attempt, section, save, hear, submit, holdText, submitText };
}
