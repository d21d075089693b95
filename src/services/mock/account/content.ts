/*
 * Serves one fixed bundle of drills, joined by the pack of the current target language if there is
 * one.
 */
import { ownMember } from '@/core/own-member';
import { getTarget } from '@/core/target';
import type { ContentService } from '../../http/account/content';
import type { ContentBundle } from '../../http/account/content.records';
import { delay, type Latency } from '../delay';
import { DICTATION_ITEMS, LAB_SENTENCES, MINIMAL_PAIRS, PLACEMENT_SENTENCES } from '../lab/pronunciation-data';
import { MOCK_TARGET_PACKS } from './target-packs';

export const MOCK_CONTENT: ContentBundle = {
  version: 'mock-1',
  placement: { startIndex: 1, sentences: PLACEMENT_SENTENCES },
  lab: { startIndex: 1, sentences: LAB_SENTENCES },
  listening: { startIndex: 2, items: DICTATION_ITEMS },
  pairs: { startIndex: 2, items: MINIMAL_PAIRS },
};

export const createMockContent = ({ latencyMs = 150 }: Latency = {}): ContentService => ({
  async load() {
    await delay(latencyMs);
    // The target is read after the delay, so a change made meanwhile counts. Only the table's own
    // keys match, not inherited names.
    const pack = ownMember(MOCK_TARGET_PACKS, getTarget());
    return pack ? { ...MOCK_CONTENT, pack } : MOCK_CONTENT;
  },
});
