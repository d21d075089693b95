/*
 * Lays out a screen for reading aloud: the text on top, then the notice about a failed take, and
 * the microphone in the footer. One `reading` feeds both the notice and the bar, which share out
 * the failures between them: a take that was too short is told at the bar, the others in the
 * notice.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { failureText } from '@/services/failure-text';
import { isTooShort } from '@/sound/recorder/recorder-error';
import { ErrorLine, Screen, TapShield } from '@/ui';
import { SpeakBar } from '@/voice/listening/speak-bar';
import type { PlaybackControl } from '@/voice/playback/playback';
import { ReadAloudNotice } from './read-aloud-notice';
import type { ReadAloud } from './use-read-aloud';

type ReadAloudBarProps = { reading: ReadAloud; playback: PlaybackControl };

/** What is to be read aloud, above the microphone. */
export function ReadAloudPage({ children, ...bar }: ReadAloudBarProps & { children: ReactNode }) {
  // `bar` stays whole because the footer needs both the reading and the playback, while the notice
  // needs the reading alone.
  const { reading } = bar;
  return (
    <Screen spacing={20} footer={<ReadAloudBar {...bar} />}>
      {children}
      <ReadAloudNotice reading={reading} />
    </Screen>
  );
}

/**
 * `busy` replaces the invitation to speak while a grade is awaited, and is null otherwise.
 */
function ReadAloudBar({ reading, playback }: ReadAloudBarProps) {
  const { t } = useTranslation();
  return (
    <>
      {/* Below the bar it would push the button away from the finger. */}
      <ErrorLine
        message={isTooShort(reading.failure) ? t(failureText(reading.failure, 'recording')) : null}
        weight="regular"
      />
      <TapShield>
        <SpeakBar
          input={reading.input}
          busy={reading.isGrading ? t('lab.scoring') : null}
          idle={t('lab.holdToSpeak')}
          release={t('lab.releaseWhenDone')}
          // Nobody runs out of time over a word.
          sub={reading.kind === 'word' ? undefined : t('lab.maxSeconds', { count: reading.maxSeconds })}
          accessibilityLabel={t('lab.holdToSpeak')}
          onStart={() => {
            // Clearing comes with the start of a take, so a message stays readable until the
            // learner tries again. Stopping the playback keeps the model's voice out of the
            // recording.
            reading.clearProblem();
            playback.stop();
          }}
        />
      </TapShield>
    </>
  );
}
