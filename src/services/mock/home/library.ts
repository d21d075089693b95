/*
 * Serves the sample texts, grades answers with stored keys and remembers how each text stands. The
 * standings and the attempt counter belong to one created service: opening and submitting write
 * standings, and the list lays them over the sample items. Sample data goes through the valibot
 * schemas on each call, so data that does not fit throws at once.
 */
import * as v from 'valibot';
import type { LibraryService } from '../../http/home/library';
import { type LibraryItem, libraryItemResponse, libraryListResponse } from '../../http/home/library.records';
import { blockResultResponse } from '../../http/path/blocks.records';
import { delay, type Latency } from '../delay';
import { entryOf } from '../path/entry-of';
import { gradeWithKeys } from '../path/keys';
import { pathSample } from '../path/sample';

const PASS_SCORE = 0.6;

export function createMockLibrary({ latencyMs = 250 }: Latency = {}): LibraryService {
  let attempts = 0;
  const standings = new Map<string, Pick<LibraryItem, 'state' | 'score'>>();
  return {
    async list({ kind, stage } = {}) {
      await delay(latencyMs);
      const items = v.parse(libraryListResponse, pathSample().library_list);
      // A filter that is left out lets every item through. For an item without a standing the
      // spread adds nothing, so the sample's own state and score remain.
      return items
        .filter((item) => (!kind || item.kind === kind) && (!stage || item.stage === stage))
        .map((item) => ({ ...item, ...standings.get(item.id) }));
    },
    async item(itemId) {
      await delay(latencyMs);
      const text = v.parse(libraryItemResponse, entryOf(pathSample().library, itemId));
      // Opening a text again keeps its standing, so a finished one does not fall back to opened.
      const standing = standings.get(itemId) ?? { state: 'opened', score: null };
      standings.set(itemId, standing);
      return { ...text, ...standing };
    },
    async submit(itemId, answers) {
      await delay(latencyMs);
      attempts += 1;
      const graded = gradeWithKeys(`library/${itemId}`, answers);
      // The standing keeps the best score, while the answer and passed go by this try: 0.8 and
      // then 0.5 leaves 0.8 in the list but returns passed as false.
      const best = Math.max(standings.get(itemId)?.score ?? 0, graded.score);
      standings.set(itemId, { state: 'finished', score: best });
      return v.parse(blockResultResponse, {
        ...graded,
        attempt_id: `mock-library-${attempts}`,
        grading: 'machine',
        passed: graded.score >= PASS_SCORE,
        feedback: null,
      });
    },
  };
}
