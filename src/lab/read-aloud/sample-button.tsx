/*
 * Draws a button that starts the model of a text and, while that plays, turns into the one that
 * stops it.
 */
import { useTranslation } from 'react-i18next';
import { playModel } from '@/voice/playback/play-model';
import type { PlaybackControl } from '@/voice/playback/playback';
import { OutlineButton } from '../outline-button';

/**
 * Without a `url` just the text is passed on, as for a sentence that the learner typed.
 */
type SampleButtonProps = { playback: PlaybackControl; text: string; url?: string };

/** Plays the model of a text, and stops it. */
export function SampleButton({ playback, text, url }: SampleButtonProps) {
  const { t } = useTranslation();
  // The state comes from the shared control, so the button also shows a model that the screen
  // itself started as 'sample'.
  const isPlaying = playback.playing === 'sample';
  return (
    <OutlineButton
      flex={0}
      icon={isPlaying ? 'close' : 'speaker'}
      label={t(isPlaying ? 'listening.pause' : 'lab.listenSample')}
      active={isPlaying}
      onPress={() => playModel(playback, 'sample', { text, audioUrl: url })}
    />
  );
}
