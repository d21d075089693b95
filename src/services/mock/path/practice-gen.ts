/*
 * Hands out practice sets by micro skill and grades them with the answer keys. A set's id leads
 * from next to submit, where it names the keys under "practice/". Between calls the service
 * remembers just the number of submissions, for the attempt ids.
 */
import * as v from 'valibot';
import { ownMember } from '@/core/own-member';
import { blockResultResponse } from '../../http/path/blocks.records';
import type { PracticeGenService } from '../../http/path/practice-gen';
import { practiceSetResponse } from '../../http/path/practice-gen.records';
import { delay, type Latency } from '../delay';
import { PASS_MARK } from './blocks/grading';
import { gradeWithKeys } from './keys';
import { pathSample } from './sample';

/** Chosen for a learner who asks for no skill, or for one that the samples don't know. */
const WEAKEST = 'G.plural_s';

export function createMockPracticeGen({ latencyMs = 400 }: Latency = {}): PracticeGenService {
  let attempts = 0;
  return {
    async next(microSkill = '') {
      await delay(latencyMs);
      const sets = pathSample().practice_sets;
      // Skill ids may come with "mock." in front, which the sample's names lack. An empty or
      // unknown skill finds nothing here.
      const chosen = ownMember(sets, microSkill.replace(/^mock\./, ''));
      // A set that was asked for gets the reason 'chosen'; the fallback keeps the reason it has in
      // the sample.
      return v.parse(
        practiceSetResponse,
        chosen ? { ...chosen, reason: { code: 'chosen', params: {} } } : sets[WEAKEST],
      );
    },
    async submit(setId, answers) {
      await delay(latencyMs);
      // Counted before grading, so the first attempt id ends in 1.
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
      // A report is taken and dropped; the caller just sees it succeed.
      await delay(latencyMs);
    },
  };
}
