/*
 * Offers two buttons that share one playback, so each can tell from it whether its own sound is
 * running. It returns a fragment: the parent must supply the row and the gap.
 */
import { useTranslation } from 'react-i18next';
import type { Take } from '@/sound/device.types';
import { playModel } from '@/voice/playback/play-model';
import type { PlaybackControl } from '@/voice/playback/playback';
import { OutlineButton } from '../outline-button';
import { playOwn } from '../play-own';

type ListenButtonsProps = {
  playback: PlaybackControl;
  sentence: string;
  sampleUrl?: string;
  /** What the learner hears of themselves. */
  take: Take | null;
};

/** The learner beside the model, for a row of buttons. */
export function ListenButtons({ playback, sentence, sampleUrl, take }: ListenButtonsProps) {
  const { t } = useTranslation();
  // Holds the key of the running sound. The keys compared below must equal those that the play
  // functions pass on, or a button would never turn active.
  const { playing } = playback;
  return (
    <>
      <OutlineButton
        label={t('lab.hearYou')}
        icon={playing === 'you' ? 'close' : 'play'}
        active={playing === 'you'}
        onPress={() => playOwn(playback, take)}
      />
      <OutlineButton
        label={t('lab.hearSample')}
        icon={playing === 'sample' ? 'close' : 'speaker'}
        active={playing === 'sample'}
        onPress={() => playModel(playback, 'sample', { text: sentence, audioUrl: sampleUrl })}
      />
    </>
  );
}
