/*
 * Lets the learner switch the interface language from a sheet with one radio row for each
 * supported locale. The selected row isn't stored here but read from the translation hook, so it
 * follows the language that is really in force. Choosing a row starts the switch and closes the
 * sheet.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { setLocale } from '@/core/i18n';
import { LOCALE_FLAGS, LOCALE_NAMES, type Locale, SUPPORTED_LOCALES } from '@/core/i18n/locales';
import { Pressable } from '@/platform/pressable';
import { BottomSheet, Icon, Text } from '@/ui';
import { choiceFrame } from '@/ui/forms/choice-frame';
import { radii, usePalette } from '@/ui/theme';
import { LangFlag } from './lang-flag';
import { capitalize, useCurrentLocale } from './language-names';

/** The sheet that switches the interface language. */
export function LanguagePicker({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const { t } = useTranslation();
  const current = useCurrentLocale();
  // The sheet closes without waiting for the switch to finish. Choosing the current language again
  // takes the same way.
  const choose = (code: Locale) => {
    void setLocale(code);
    onClose();
  };
  return (
    <BottomSheet visible={visible} onClose={onClose} title={t('language.title')}>
      <Text variant="small" tone="muted">
        {t('language.sheetNote')}
      </Text>
      <View accessibilityRole="radiogroup" style={styles.rows}>
        {SUPPORTED_LOCALES.map((code) => (
          <LocaleRow key={code} code={code} selected={code === current} onPress={() => choose(code)} />
        ))}
      </View>
    </BottomSheet>
  );
}

/**
 * The row is read out by `name` alone, with `code` telling the screen reader which language to
 * speak it in. The translated line below is for the eye only.
 */
function LocaleRow({ code, selected, onPress }: { code: Locale; selected: boolean; onPress: () => void }) {
  const { t } = useTranslation();
  const { colors } = usePalette();
  const locale = useCurrentLocale();
  const name = LOCALE_NAMES[code];
  // The name in the current interface language. It is drawn only if it differs from `name` by more
  // than upper and lower case, so that a row doesn't say the same thing twice.
  const translated = capitalize(t(`languageNames.${code}`), locale);
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityState={{ selected }}
      accessibilityLabel={name}
      accessibilityLanguage={code}
      onPress={onPress}
      style={[styles.row, choiceFrame(selected, colors, 1)]}
    >
      <LangFlag flag={LOCALE_FLAGS[code]} width={40} round />
      <View style={styles.names}>
        <Text weight={selected ? 'bold' : 'semibold'}>{name}</Text>
        {translated.toLocaleLowerCase(locale) !== name.toLocaleLowerCase(locale) && (
          <Text variant="small" tone="muted">
            {translated}
          </Text>
        )}
      </View>
      {selected && <Icon name="check" color={colors.primary} />}
    </Pressable>
  );
}

/**
 * `names` takes up the free width, which keeps the check mark at the right edge and lets long
 * names wrap before it.
 */
const styles = StyleSheet.create({
  rows: { gap: 10 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 14, padding: 14, borderRadius: radii.xl },
  names: { flex: 1 },
});
