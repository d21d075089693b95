import * as v from 'valibot';
import { blockResultResponse } from '../../http/path/blocks.records';
import type { PracticeGenService } from '../../http/path/practice-gen';
import { practiceSetResponse } from '../../http/path/practice-gen.records';
import { delay, type Latency } from '../delay';
import { PASS_MARK } from './blocks/grading';
import { gradeWithKeys } from './keys';
import { pathSample } from './sample';

/** It has one set, whichever micro-skill is asked for. */
export function createMockPracticeGen({ latencyMs = 400 }: Latency = {}): PracticeGenService {
  let attempts = 0;
  return {
    async next() {
      await delay(latencyMs);
      return v.parse(practiceSetResponse, pathSample().practice_set);
    },
    async submit(setId, answers) {
      await delay(latencyMs);
      attempts += 1;
      const graded = gradeWithKeys(`practice/${setId}`, answers);
      return v.parse(blockResultResponse, {
        ...graded,
        attempt_id: `mock-practice-${attempts}`,
        grading: 'machine',
        passed: graded.score >= PASS_MARK,
        feedback: null,
      });
    },
    async report() {
      await delay(latencyMs);
    },
  };
}
