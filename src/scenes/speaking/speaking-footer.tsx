/*
 * Gives the speaking steps a common footer: the microphone once things have settled, and below it
 * a button to go on or to skip. Whether `onNext` is null decides both the button and the hint to
 * try again.
 */
import { useTranslation } from 'react-i18next';
import type { SceneDetail } from '@/services/http/vocabulary/vocab-scenes.records';
import { Button } from '@/ui';
import { SayFooter, type ScoredSay } from '@/vocab';

export type SpeakingStepProps = {
  scene: SceneDetail;
  nextLabel: string;
  /**
   * Null means that there is nothing to score, as in a turn without target phrases.
   */
  onDone: (score: number | null) => void;
  onSkip: () => void;
};

type SpeakingFooterProps = {
  say: ScoredSay;
  isSettled: boolean;
  nextLabel: string;
  /** Null until the learner has answered. */
  onNext: (() => void) | null;
  onSkip: () => void;
};

export function SpeakingFooter({ say, isSettled, nextLabel, onNext, onSkip }: SpeakingFooterProps) {
  const { t } = useTranslation();
  return (
    <>
      {isSettled && <SayFooter say={say} hint={onNext ? t('scene.role.again') : undefined} />}
      {onNext ? (
        <Button size="sm" label={nextLabel} disabled={say.isUnderWay} onPress={onNext} />
      ) : (
        <Button variant="text" label={t('scene.skip')} onPress={onSkip} />
      )}
    </>
  );
}
