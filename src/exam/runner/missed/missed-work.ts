import { ownMember } from '@/core/own-member';
import type { ExamAttempt, ExamSection } from '@/services/http/exam/exam-attempt.records';
import type { ListeningSection, ReadingSection } from '@/services/http/exam/exam-questions.records';
import type { SpeakingSection } from '@/services/http/exam/exam-speaking.records';
import type { WritingSection } from '@/services/http/exam/exam-writing.records';
import { activeWritingTasks, cleanAnswers, differences } from '../../kit/question/attempt-answers';
import { loadDraft } from '../drafts/exam-drafts';
import { heldIn, unconfirmed } from '../drafts/pick-draft';
import { hasArrived, keptTake } from '../speaking/unsent-take';

/** What this device holds of a section that the gateway closed without it. */
export type MissedWork = { section: ExamSection } & (
  | { kind: 'answers'; numbers: string[] }
  | { kind: 'texts'; texts: { n: number; text: string }[] }
  | { kind: 'take' }
);

function uncounted(attemptId: string, section: ListeningSection | ReadingSection): string[] {
  const local = loadDraft(attemptId, section.key);
  // If no reply came to the submission that closed it, the learner may have gone on correcting.
  if (local.handedIn && !section.late) return differences(cleanAnswers(local.answers ?? {}), local.handedIn);
  // A submission that was answered leaves no draft, so it was the deadline, or another device or tab.
  const given = cleanAnswers(unconfirmed(local, heldIn(section), 'answers'));
  return differences(given, cleanAnswers(section.draft?.answers ?? {})).filter((n) => given[n]);
}

function missedAnswers(attemptId: string, section: ListeningSection | ReadingSection): MissedWork | null {
  const numbers = uncounted(attemptId, section);
  return numbers.length > 0 ? { section, kind: 'answers', numbers } : null;
}

function missedTexts(attemptId: string, section: WritingSection): MissedWork | null {
  const local = loadDraft(attemptId, section.key);
  // Where no reply came, the learner may have gone on correcting. The draft has that text, but the grader didn't.
  const written = local.handedIn && !section.late ? (local.texts ?? {}) : unconfirmed(local, heldIn(section), 'texts');
  const texts = activeWritingTasks(section).flatMap((task, place) => {
    const text = ownMember(written, task.id)?.trim();
    const isGraded = section.late
      ? [task.text, ownMember(section.draft?.texts, task.id)].some((held) => held?.trim() === text)
      : task.text === null || task.text.trim() === text;
    return text && !isGraded ? [{ n: place + 1, text }] : [];
  });
  return texts.length > 0 ? { section, kind: 'texts', texts } : null;
}

function missedTake(attemptId: string, section: SpeakingSection): MissedWork | null {
  const take = keptTake(attemptId, section.key);
  const asked = section.parts.flatMap(({ questions }) => questions).find(({ id }) => id === take?.before.id);
  const isMissed = take && asked && !hasArrived(take, asked);
  return isMissed ? { section, kind: 'take' } : null;
}

function missedIn(attemptId: string, section: ExamSection): MissedWork | null {
  if (section.status === 'open') return null;
  if (section.skill === 'writing') return missedTexts(attemptId, section);
  return section.skill === 'speaking' ? missedTake(attemptId, section) : missedAnswers(attemptId, section);
}

/** Worked out from the drafts, so it is found again after a restart, until the learner has been told. */
export const missedWorkOf = ({ id, sections }: ExamAttempt) =>
  sections.map((section) => missedIn(id, section)).find(Boolean) ?? null;
