import type { ExamAttempt } from '@/services/http/exam/exam-attempt.records';
import type { AttemptRunner } from './attempt-runner';

/** What the screen of each section is given. It lives as long as its section is the open one. */
export type SectionProps<Section> = {
  exam: string;
  attempt: ExamAttempt;
  section: Section;
  runner: AttemptRunner;
  onExit: () => void;
  /** Another device or tab has gone on with the section, which has to start afresh from there. */
  onOvertaken: () => void;
};
