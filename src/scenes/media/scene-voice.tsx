/*
 * Speaks the lines of a part one after another and shows whose turn it is. `useMediaRun` calls
 * `speak` when the media may sound and hands its answer to the callback. `speaker` links the two
 * to the panel: it is set before each line, and null brings back the idle icon and text.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import type { SceneLine } from '@/services/http/vocabulary/vocab-scenes.records';
import type { PlayEnd } from '@/sound/device.types';
import { Icon, LiveView, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';
import { sayModel } from '@/voice/playback/play-model';
import type { Run } from './run';
import { useMediaRun } from './use-media-run';

type SceneVoiceProps = { lines: readonly SceneLine[]; autoPlay: boolean; onEnd?: (end: PlayEnd) => void };

/** A part without a picture: its lines are spoken, and the panel tells by whom. */
export function SceneVoice({ lines, autoPlay, onEnd }: SceneVoiceProps) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const [speaker, setSpeaker] = useState<string | null>(null);

  async function speak({ isWanted }: Run): Promise<PlayEnd> {
    for (const line of lines) {
      setSpeaker(line.speaker);
      const end = await sayModel(line);
      // A line that was stopped or failed ends the whole run with its own answer, and the rest
      // stay unspoken.
      if (end !== 'ended') return end;
      // The run may be called off while a line sounds; without asking here, the next line would
      // still start.
      if (!isWanted()) return 'stopped';
    }
    // Empty `lines` come here at once and count as ended.
    return 'ended';
  }
  useMediaRun(speak, autoPlay, (end) => {
    setSpeaker(null);
    onEnd?.(end);
  });

  return (
    <LiveView style={[styles.panel, { backgroundColor: colors.primarySoft }]}>
      <Icon name={speaker === null ? 'play' : 'speaker'} color={colors.primaryInk} />
      <Text variant="bodyS" weight="semibold" tone="primary" style={styles.text}>
        {speaker === null ? t('scene.voice.idle') : t('scene.voice.speaking', { name: speaker })}
      </Text>
    </LiveView>
  );
}

const styles = StyleSheet.create({
  panel: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    minHeight: 80,
    padding: 16,
    borderRadius: radii.xl,
  },
  text: { flexShrink: 1 },
});
