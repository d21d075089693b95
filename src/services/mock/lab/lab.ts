/*
 * Grades pronunciation from sample data instead of from sound. Both operations first pass one
 * shared gate that waits and may refuse, then pick a raw result by sentence id or by text, and run
 * it through the HTTP layer's own converter, so that callers get the same shape as from the real
 * service. Nothing is kept between calls.
 */
import { ServiceError, type ServiceErrorCode } from '../../errors';
import type { LabService } from '../../http/lab/lab';
import type { RawPronunciation } from '../../http/lab/pronunciation.records';
import type { LabAssessment } from '../../http/lab/pronunciation-result.records';
import { toPronunciationResult } from '../../http/lab/pronunciation-result.records';
import { delay } from '../delay';
import { LAB_SENTENCES } from './pronunciation-data';
import { pronounceFor, pronounceGeneric } from './pronunciation-scores';

type MockLabOptions = {
  latencyMs?: number;
  /** Refuses every take. */
  failWith?: ServiceErrorCode;
};

const assessment = (assessmentId: string, raw: RawPronunciation): LabAssessment => ({
  ...toPronunciationResult(raw),
  assessmentId,
});

export function createMockLab({ latencyMs = 700, failWith }: MockLabOptions = {}): LabService {
  // Must be awaited before any lookup: a set failWith then hides the 'unknown sentence' error.
  async function grading() {
    await delay(latencyMs);
    if (failWith) throw new ServiceError(failWith);
  }
  return {
    async assess(sentenceId) {
      await grading();
      const sentence = LAB_SENTENCES.find(({ id }) => id === sentenceId);
      if (!sentence) throw new ServiceError('network', `unknown sentence ${sentenceId}`);
      return assessment(`mock-${sentenceId}`, pronounceFor(sentence));
    },
    async assessFree(text) {
      await grading();
      return assessment('mock-free', pronounceGeneric(text));
    },
  };
}
