/** What a learner finds wrong with how a sentence, or a word of it, was judged or read out. */
export type ProblemReport = {
  assessmentId?: string;
  sentenceId: string;
  unit?: string;
  word: string | null;
  ipa: string | null;
  reason: 'correct' | 'sample' | 'wrongWord' | 'other';
};
