/*
 * Shows how a graded block went: a title, by default with the number of right items, and a line
 * that says whether it passed. `result.passed` alone picks the colours and is taken as given, not
 * worked out from the items. `hasSecondTry` changes the wording only after a fail.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { formatInteger } from '@/core/formatters';
import type { BlockResult } from '@/services/http/path/blocks.records';
import { LiveView, Text } from '@/ui';
import { radii, usePalette } from '@/ui/theme';

type ResultBoxProps = { result: BlockResult; title?: string; hasSecondTry: boolean };

export function ResultBox({ result, title, hasSecondTry }: ResultBoxProps) {
  const { t, i18n } = useTranslation();
  const { colors, skills } = usePalette();
  const { fg, bg } = result.passed ? skills.solid : { fg: colors.ink, bg: colors.warnBg };
  // With two of three items correct this formats 2 for the current language; `count` stays a plain
  // number, which i18next needs to choose a plural form.
  const right = formatInteger(result.items.filter((item) => item.correct).length, i18n.language);
  const notPassed = hasSecondTry ? 'blocks.notPassed' : 'blocks.notPassedFinal';
  return (
    <LiveView accessible accessibilityRole="summary" style={[styles.box, { backgroundColor: bg }]}>
      <Text variant="h3" style={{ color: fg }}>
        {title ?? t('blocks.resultTitle', { right, count: result.items.length })}
      </Text>
      <Text variant="small" style={{ color: fg }}>
        {t(result.passed ? 'blocks.passed' : notPassed)}
      </Text>
    </LiveView>
  );
}

const styles = StyleSheet.create({ box: { padding: 16, gap: 2, borderRadius: radii.xl } });
