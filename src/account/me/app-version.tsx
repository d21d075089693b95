/*
 * Shows the version, the build if known and the over-the-air update if there is one, as a single
 * selectable text.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { appBuild, appVersion, otaUpdate } from '@/core/app-version';
import { formatDate } from '@/core/formatters';
import { useCurrentLocale } from '@/shell/languages/language-names';
import { Text } from '@/ui';

/** What support asks for first, so it can be copied. */
export function AppVersion() {
  const { t } = useTranslation();
  const locale = useCurrentLocale();
  const version = appVersion() ?? '?';
  const build = appBuild();
  const update = otaUpdate();

  // A missing build or date selects another sentence, so no gap is left in the text. Without an
  // update this stays the only line.
  const lines = [build ? t('me.version.app', { version, build }) : t('me.version.appNoBuild', { version })];
  if (update) {
    const { id, createdAt } = update;
    // An update without a creation time is still shown by its id.
    const date = createdAt && formatDate(createdAt, locale);
    lines.push(date ? t('me.version.ota', { id, date }) : t('me.version.otaNoDate', { id }));
  }
  return (
    <Text variant="caption" tone="muted" selectable style={styles.version}>
      {lines.join('\n')}
    </Text>
  );
}

const styles = StyleSheet.create({ version: { textAlign: 'center' } });
