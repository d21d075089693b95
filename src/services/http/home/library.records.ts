import * as v from 'valibot';
import { question } from '../path/path-shared.records';
import { wordTimes } from '../transport/core.records';
import {
  absentAs,
  amount,
  count,
  filledText,
  onlyMember,
  orNull,
  ratio,
  textOrNull,
  wireRecord,
} from '../transport/wire';

const itemHead = {
  id: filledText,
  kind: v.picklist(['read', 'listen']),
  stage: v.string(),
  tier: count,
  topic: textOrNull,
  title: v.string(),
  summary: absentAs(v.string(), ''),
  /** Its length in words. */
  words: count,
  minutes: amount,
  state: v.picklist(['new', 'opened', 'finished']),
  score: orNull(ratio),
};
const listItem = v.object(itemHead);
export type LibraryItem = v.InferOutput<typeof listItem>;

export const libraryListResponse = onlyMember('items', v.array(listItem));

const libraryParagraph = wireRecord({
  label: textOrNull,
  text: filledText,
  /** Words that open their own page; `start` and `end` are offsets in `text`, `end` not included. */
  words: absentAs(v.array(v.object({ id: filledText, start: count, end: count })), []),
  audio_url: textOrNull,
  word_times: orNull(wordTimes),
});
export type LibraryParagraph = v.InferOutput<typeof libraryParagraph>;

export const libraryItemResponse = wireRecord({
  ...itemHead,
  paragraphs: v.array(libraryParagraph),
  audio_url: textOrNull,
  questions: v.array(question),
  /** Ids of the words that are new to the learner. */
  new_words: absentAs(v.array(v.string()), []),
});
export type LibraryText = v.InferOutput<typeof libraryItemResponse>;
