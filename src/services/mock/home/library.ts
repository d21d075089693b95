import * as v from 'valibot';
import type { LibraryService } from '../../http/home/library';
import { libraryItemResponse, libraryListResponse } from '../../http/home/library.records';
import { blockResultResponse } from '../../http/path/blocks.records';
import { delay, type Latency } from '../delay';
import { entryOf } from '../path/entry-of';
import { gradeWithKeys } from '../path/keys';
import { pathSample } from '../path/sample';

const PASS_SCORE = 0.6;

export function createMockLibrary({ latencyMs = 250 }: Latency = {}): LibraryService {
  let attempts = 0;
  return {
    async list({ kind, stage } = {}) {
      await delay(latencyMs);
      const items = v.parse(libraryListResponse, pathSample().library_list);
      return items.filter((item) => (!kind || item.kind === kind) && (!stage || item.stage === stage));
    },
    async item(itemId) {
      await delay(latencyMs);
      return v.parse(libraryItemResponse, entryOf(pathSample().library, itemId));
    },
    async submit(itemId, answers) {
      await delay(latencyMs);
      attempts += 1;
      const graded = gradeWithKeys(`library/${itemId}`, answers);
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
