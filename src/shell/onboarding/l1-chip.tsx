/*
 * Shows the learner's first language in a small pressable chip and hands each press to `onChange`.
 * The chip only reads the stored choice and changes nothing itself; the name and the flag come
 * from the catalog's entry for it.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { useL1 } from '@/core/target';
import { Pressable } from '@/platform/pressable';
import { Text } from '@/ui';
import { spoken } from '@/ui/spoken';
import { touch, usePalette } from '@/ui/theme';
import { LangFlag } from '../languages/lang-flag';
import type { LanguageCatalog } from '../languages/language-catalog';
import { titleName, useCurrentLocale } from '../languages/language-names';

export function L1Chip({ catalog, onChange }: { catalog: LanguageCatalog; onChange: () => void }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const locale = useCurrentLocale();
  const [l1] = useL1();
  // The catalog need not list the stored language. `option` is then undefined: the flag is left
  // out, and `titleName` has to manage without a name from the catalog.
  const option = catalog.l1Options.find((candidate) => candidate.l1 === l1);
  const text = t('targetPick.l1Chip', { name: titleName(t, locale, l1, option?.name) });
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={spoken(text, t('targetPick.change'))}
      onPress={onChange}
      style={[styles.chip, { backgroundColor: colors.surface, borderColor: colors.line }]}
    >
      {option?.flag && <LangFlag flag={option.flag} width={22} round />}
      <Text variant="small" style={styles.text}>
        {text}
      </Text>
      <Text variant="small" tone="muted">
        ·
      </Text>
      <Text variant="small" weight="bold" tone="primary">
        {t('targetPick.change')}
      </Text>
    </Pressable>
  );
}

/**
 * The radius is half of the minimum height, so a chip with one line of text gets fully round ends.
 * `maxWidth` and `flexShrink` together make a long name wrap instead of pushing the word for
 * changing out of the chip.
 */
const styles = StyleSheet.create({
  chip: {
    alignSelf: 'flex-start',
    maxWidth: '100%',
    minHeight: touch.min,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 14,
    paddingVertical: 6,
    borderWidth: 1,
    borderRadius: touch.min / 2,
  },
  text: { flexShrink: 1 },
});
