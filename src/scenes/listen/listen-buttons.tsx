/*
 * Offers the way through the listening step. While the viewing is unfinished there is a play
 * button, hidden during playback, and a text button to skip; once it has finished, a single button
 * leads on. Both ways on call the same handler.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Button, TapShield } from '@/ui';
import type { Viewing } from './viewing';

const LABELS = {
  watch: { start: 'scene.listen.start', resume: 'scene.listen.resume', skip: 'scene.listen.skip' },
  hear: {
    start: 'scene.voiceOnly.listenStart',
    resume: 'scene.voiceOnly.listenResume',
    skip: 'scene.voiceOnly.listenSkip',
  },
} as const;

type ListenButtonsProps = {
  viewing: Viewing;
  isVoiceOnly: boolean;
  /**
   * Replaces the label of the skip button as well as that of the final one.
   */
  doneLabel: string | undefined;
  onPlay: () => void;
  onDone: () => void;
};

/**
 * The shield's key follows the playing state, so it is mounted afresh whenever the play button
 * comes or goes.
 */
export function ListenButtons({ viewing, isVoiceOnly, doneLabel, onPlay, onDone }: ListenButtonsProps) {
  const { t } = useTranslation();
  if (viewing.finished) return <Button label={doneLabel ?? t('scene.listen.toQuestion')} onPress={onDone} />;

  const labels = LABELS[isVoiceOnly ? 'hear' : 'watch'];
  return (
    <View style={styles.buttons}>
      {!viewing.playing && (
        <Button icon="play" label={t(viewing.started ? labels.resume : labels.start)} onPress={onPlay} />
      )}
      {/* Beside the media it moves up into the place of the button above. */}
      <TapShield key={String(viewing.playing)}>
        <Button variant="text" label={doneLabel ?? t(labels.skip)} onPress={onDone} />
      </TapShield>
    </View>
  );
}

const styles = StyleSheet.create({ buttons: { gap: 4 } });
