/*
 * Draws the bar with the microphone for reading aloud, and above it the line about a take that was
 * too short. What it shows follows from `reading`, which also receives the microphone input;
 * `playback` is needed just to silence it when the learner starts to speak.
 */
import { useTranslation } from 'react-i18next';
import { ErrorLine, TapShield } from '@/ui';
import { SpeakBar } from '@/voice/listening/speak-bar';
import type { PlaybackControl } from '@/voice/playback/playback';
import type { ReadAloud } from './use-read-aloud';

type ReadAloudBarProps = { reading: ReadAloud; playback: PlaybackControl };

export function ReadAloudBar({ reading, playback }: ReadAloudBarProps) {
  const { t } = useTranslation();
  return (
    <>
      {/* Below the bar it would push the button away from the finger. */}
      <ErrorLine message={reading.trouble === 'tooShort' ? t('lab.tooShort') : null} weight="regular" />
      <TapShield>
        <SpeakBar
          input={reading.input}
          busy={reading.isGrading ? t('lab.scoring') : null}
          idle={t('lab.holdToSpeak')}
          release={t('lab.releaseWhenDone')}
          sub={t('lab.maxSeconds', { count: reading.maxSeconds })}
          accessibilityLabel={t('lab.holdToSpeak')}
          onStart={() => {
            // The old message goes as the new take begins, and the model is stopped so that its
            // voice doesn't end up in the recording.
            reading.clearProblem();
            playback.stop();
          }}
        />
      </TapShield>
    </>
  );
}
