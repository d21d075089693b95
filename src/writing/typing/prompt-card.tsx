/*
 * Tells the learner what to do for the current item and shows the clues that go with it. The mode,
 * together with the item's level, decides the task line and which text, if any, is displayed.
 * Meaning, length and the listen button are then added where the item has them. The card keeps no
 * state of its own; what is playing comes from the playback hook.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { getTarget } from '@/core/target';
import { Pressable } from '@/platform/pressable';
import type { TypingItem } from '@/services/http/path/blocks.records';
import { Card, Icon, Text } from '@/ui';
import { useIsLowWindow } from '@/ui/layout/window-class';
import { radii, usePalette } from '@/ui/theme';
import { playModel } from '@/voice/playback/play-model';
import { usePlayback } from '@/voice/playback/playback';
import { useNumeral } from '../use-numeral';
import { levelOf, type TypingMode } from './modes';

/**
 * Pairs the task's translation key with the text to show; null means that the learner gets no
 * written form here. There is no default case, so a new mode needs its own: PromptCard
 * destructures the result and would fail on undefined.
 */
function promptOf(item: TypingItem, mode: TypingMode) {
  switch (mode) {
    case 'code':
      return { task: 'code', shown: item.text } as const;
    case 'pick':
    case 'text':
      // These two modes differ in how the answer is entered, not in the prompt: level 3 asks for a
      // phrase, other levels for a pick, and both show the reading.
      return { task: levelOf(item) === 3 ? 'phrase' : 'pick', shown: item.reading } as const;
    case 'tiles':
      return { task: 'tiles', shown: null } as const;
    case 'mask':
      return { task: 'mask', shown: item.mask } as const;
    case 'real':
      // Nothing is displayed, so meaning and sound carry the prompt. Level 4 has its own task
      // line; at other levels the line is the one for a word.
      return { task: levelOf(item) === 4 ? 'real' : 'word', shown: null } as const;
  }
}

export function PromptCard({ item, mode }: { item: TypingItem; mode: TypingMode }) {
  const { t } = useTranslation();
  const numeral = useNumeral();
  const isLow = useIsLowWindow();
  const { task, shown } = promptOf(item, mode);
  const isCode = mode === 'code';
  // Text is handed over for speech in code mode alone, where it is on the card anyway. In the
  // other modes an item without a recording gets no listen button, and the empty string here keeps
  // its text from being passed on.
  const spoken = (isCode && item.text) || '';
  return (
    <Card padding={12} style={styles.card}>
      <View style={styles.texts}>
        <Text variant="caption" weight="semibold" tone="muted">
          {t(`typing.task.${task}`)}
        </Text>
        <View style={isLow && styles.inOneLine}>
          {shown ? (
            <Text
              variant={isCode ? 'display' : 'h2'}
              weight={isCode ? 'regular' : 'bold'}
              language={getTarget()}
              style={mode === 'mask' && styles.mask}
            >
              {shown}
            </Text>
          ) : null}
          {item.meaning ? (
            <Text variant={shown ? 'small' : 'lead'} tone={shown ? 'soft' : 'ink'}>
              {item.meaning}
            </Text>
          ) : null}
          {item.length > 0 && !isCode && (
            <Text variant="micro" tone="muted">
              {t('typing.chars', { count: item.length, n: numeral(item.length) })}
            </Text>
          )}
        </View>
      </View>
      {item.audioUrl || spoken ? <ListenButton url={item.audioUrl} text={spoken} /> : null}
    </Card>
  );
}

/**
 * Plays the item's recording or text. The press makes the same call whether or not something is
 * playing; only the label and the icon change.
 */
function ListenButton({ url, text }: { url: string | null; text: string }) {
  const { t } = useTranslation();
  const { colors, skills } = usePalette();
  const playback = usePlayback();
  // True for whatever this playback reports as playing, not just for the id 'item' used below.
  const isPlaying = playback.playing !== null;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t(isPlaying ? 'typing.stop' : 'typing.listen')}
      onPress={() => playModel(playback, 'item', { text, audioUrl: url })}
      style={[styles.listen, { backgroundColor: skills.listening.fg }]}
    >
      <Icon name={isPlaying ? 'pause' : 'speaker'} size={24} color={colors.surface} />
    </Pressable>
  );
}

/**
 * The texts take the free width, which leaves the round button its fixed 52 by 52. The wide letter
 * spacing sets the characters of a mask apart.
 */
const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1 },
  inOneLine: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 10 },
  mask: { letterSpacing: 4 },
  listen: { width: 52, height: 52, alignItems: 'center', justifyContent: 'center', borderRadius: radii.pill },
});
