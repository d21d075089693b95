/*
 * Turns the failure of a take into a notice, with texts of the lab's own for some failure codes.
 */
import { isTooShort } from '@/sound/recorder/recorder-error';
import { TakeNotice } from '@/voice/recording/take-notice';
import { OWN_SENTENCE_MAX, troubleWithText } from './own-sentence/own-sentences';
import type { ReadAloud } from './use-read-aloud';

const TEXTS = { lane_busy: 'lab.busy', network: 'lab.failed', audio_quality: 'ownSentence.quality' } as const;

type ReadAloudNoticeProps = { reading: Pick<ReadAloud, 'failure' | 'tag'> & Partial<Pick<ReadAloud, 'sendAgain'>> };

/** Why the learner has no grade yet, and the way on. */
export function ReadAloudNotice({ reading: { failure, tag, sendAgain } }: ReadAloudNoticeProps) {
  // The bar at the microphone tells this one, so here it would appear twice.
  if (isTooShort(failure)) return null;
  // A refused sentence of one's own is explained by its reason: `text_too_long` gives the text for
  // too long, any other the one for empty.
  const own = tag === 'ownSentence' ? { ...TEXTS, validation_error: troubleWithText(failure) } : TEXTS;
  return <TakeNotice failure={failure} own={own} values={{ max: OWN_SENTENCE_MAX }} onRetry={sendAgain} />;
}
