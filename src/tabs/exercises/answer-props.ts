import type { ResultItem } from '@/services/http/path/path-shared.records';

/** The screen holds the answer, as one text; the empty text is no answer. With `graded` the view takes no more input. */
export type AnswerProps = { value: string; onChange: (value: string) => void; graded: ResultItem | null };
