import type { ExamAttempt } from '@/services/http/exam/exam-attempt.records';
import type { AttemptRunner } from './attempt-runner';
import type { SectionExchange } from './exchange/section-exchange';

/** What the screen of each section is given. It lives as long as its section is the open one. */
export type SectionProps<Section> = {
  exam: string;
  attempt: ExamAttempt;
  section: Section;
  runner: AttemptRunner;
  /** The work on it. */
  exchange: SectionExchange;
  onExit: () => void;
};
