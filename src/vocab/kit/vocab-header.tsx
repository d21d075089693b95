import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useGoBack } from '@/shell/navigation/go-back';
import { IconButton, ModeChip } from '@/ui';
import { leaveLesson } from '../lesson/lesson-sending';

type VocabHeaderProps = {
  trailing?: ReactNode;
  /** Runs before the screen closes, in place of leaving the word lesson. */
  onExit?: () => unknown;
};

/** The `onExit` of a screen that is no step of a lesson: one that runs below it goes on. */
export const keepLesson = () => {};

export function VocabHeader({ trailing, onExit = leaveLesson }: VocabHeaderProps) {
  const { t } = useTranslation();
  const goBack = useGoBack('/');

  function close() {
    void onExit();
    goBack();
  }
  return (
    <View style={styles.row}>
      <IconButton icon="close" label={t('vocab.exit')} onPress={close} style={styles.close} />
      <ModeChip mode="luyen" />
      <View style={styles.trailing}>{trailing}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  close: { marginStart: -10 },
  trailing: { flex: 1, alignItems: 'flex-end' },
});
