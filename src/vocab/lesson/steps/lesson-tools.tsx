import { router } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Text } from '@/ui';
import { touch } from '@/ui/theme';
import { leaveLesson } from '../lesson-sending';
import type { Visit } from '../use-visit';

export function LessonTools({ visit }: { visit: Visit }) {
  const { t } = useTranslation();
  const { tier } = visit.state;

  function openList() {
    void leaveLesson();
    // It may lie below, where the word was chosen.
    router.dismissTo({ pathname: '/vocab/words', params: { tier: String(tier) } });
  }
  return (
    <View style={styles.tools}>
      {tier !== null && <Tool label={t('vocab.tools.list')} onPress={openList} />}
      <Tool label={t('vocab.tools.skip')} onPress={visit.skip} />
    </View>
  );
}

/** Narrower than the kit's text button: both must fit beside the mode chip on a small phone. */
function Tool({ label, onPress }: { label: string; onPress: () => void }) {
  return (
    <Pressable
      accessibilityRole="button"
      onPress={() => onPress()}
      style={({ pressed }) => [styles.tool, { opacity: pressed ? 0.6 : 1 }]}
    >
      <Text variant="caption" weight="semibold" tone="muted" style={styles.label}>
        {label}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  // The labels line up with the page's edge; their touch area reaches beyond it.
  tools: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', marginEnd: -10 },
  tool: {
    minHeight: touch.min,
    minWidth: touch.min,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 7,
  },
  label: { userSelect: 'none' },
});
