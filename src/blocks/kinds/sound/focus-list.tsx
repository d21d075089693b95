/*
 * Tells which focus sounds went wrong, one line for each note.
 */
import { useTranslation } from 'react-i18next';
import { Text } from '@/ui';
import type { FocusNote } from './say-score';

export function FocusList({ notes }: { notes: readonly FocusNote[] }) {
  const { t } = useTranslation();
  // No notes reads as praise here, so ReadAloud shows this list only when the score was `checked`.
  if (notes.length === 0) {
    return (
      <Text variant="small" weight="semibold" tone="ok">
        {t('blockSound.focusOk')}
      </Text>
    );
  }
  return notes.map(({ word, sound, said }) => (
    <Text key={sound} variant="small" tone="danger">
      {said === null
        ? t('blockSound.focusLow', { word, sound })
        : t('blockSound.saidInstead', { word, said, want: sound })}
    </Text>
  ));
}
