/*
 * Shows two parts of a conversation's summary: the learner's mistakes with their corrections, and
 * the words to practise. Both only draw what they are given and keep no state. The corrected
 * sentences and the words carry the language being learned, while explanations and notes don't.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { getTarget } from '@/core/target';
import { readAsOne } from '@/platform/accessibility/read-as-one';
import type { ConversationSummary } from '@/services/http/conversation/conversation.records';
import { Banner, levelBox, Text, useLevelLabel } from '@/ui';
import { spoken } from '@/ui/spoken';
import { radii, usePalette } from '@/ui/theme';
import { Section } from './section';

/**
 * Without mistakes, a banner says so in place of an empty section.
 */
export function Corrections({ fixes }: Pick<ConversationSummary, 'fixes'>) {
  const { t } = useTranslation();
  if (fixes.length === 0) return <Banner message={t('summary.noIssues')} />;
  // On screen, only colour and the line through the text tell wrong from right. The spoken labels
  // put that into words, since a screen reader passes over both.
  return (
    <Section title={t('summary.fixesTitle', { count: fixes.length })}>
      {fixes.map(({ id, wrong, right, explanation }) => (
        <View key={id} style={styles.fix}>
          <View {...readAsOne(`${t('summary.wrongLabel')}: ${wrong}`)}>
            <Text variant="bodyS" tone="danger" style={styles.wrong} language={getTarget()}>
              {wrong}
            </Text>
          </View>
          <View {...readAsOne(`${t('summary.rightLabel')}: ${right}`)}>
            <Text variant="lead" weight="bold" tone="ok" language={getTarget()}>
              {right}
            </Text>
          </View>
          <Text variant="small" tone="soft">
            {explanation}
          </Text>
        </View>
      ))}
    </Section>
  );
}

/**
 * The text takes its colour from the same level as the box around it, so the two have to change
 * together. The label names the word, its level and the note; the phonetic spelling is left to the
 * eye.
 */
export function WordsToPractise({ words }: Pick<ConversationSummary, 'words'>) {
  const { t } = useTranslation();
  const levelLabel = useLevelLabel();
  const { levels } = usePalette();
  // The key joins word and note, so a word may come twice as long as its notes differ.
  return (
    <Section title={t('summary.wordsTitle', { count: words.length })}>
      {words.map(({ word, ipa, level, note }) => {
        const ink = { color: levels[level].fg };
        return (
          <View
            key={`${word} ${note}`}
            {...readAsOne(spoken(t('ui.word', { word, level: levelLabel(level) }), note))}
            style={[styles.word, levelBox(level, 1.5, levels)]}
          >
            <Text weight="bold" style={ink} language={getTarget()}>
              {word}
            </Text>
            <Text variant="small" style={ink}>
              {ipa}
            </Text>
            <Text variant="caption" style={[ink, styles.note]}>
              {note}
            </Text>
          </View>
        );
      })}
    </Section>
  );
}

/**
 * The automatic start margin pushes the note to the far end of its line, and shrinking lets a long
 * one wrap.
 */
const styles = StyleSheet.create({
  fix: { gap: 4 },
  wrong: { textDecorationLine: 'line-through' },
  word: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: 8,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: radii.md,
  },
  note: { flexShrink: 1, marginStart: 'auto' },
});
