import { isRecord } from '@/core/is-record';
import { clearDraft, scopeInTarget } from '@/shell/drafts';

/** Where the text of the writing part is kept. One place for every prompt, so that the end of a run can empty it. */
export const textDraft = () => [scopeInTarget('placement'), 'writing'] as const;

/** A text for another prompt is of no use. */
export const restoreText = (stored: unknown, prompt: string) => ({
  prompt,
  text: isRecord(stored) && stored.prompt === prompt && typeof stored.text === 'string' ? stored.text : '',
});

export const dropText = () => clearDraft(...textDraft());
