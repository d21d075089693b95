/*
 * Shows the data sources of the writing exercises, each with its use and its licence, and leads to
 * the full notice on the legal page. All wording comes from the translations, and so does the
 * address behind the link. If no legal address is found, the list stands without the button.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { openAddress } from '@/platform/links';
import { useGoBack } from '@/shell/navigation/go-back';
import { legalUrl } from '@/shell/navigation/legal-url';
import { Button, Card, Header, PageTitle, Screen, Text } from '@/ui';

/**
 * Each id is part of three text keys (name, what and license), so a new source needs all three in
 * the translations.
 */
const SOURCES = ['mmah', 'rime', 'unihan', 'freqlist'] as const;

export function DataLicensesScreen() {
  const { t } = useTranslation();
  const goBack = useGoBack('/me');
  // The pattern matches from the first # to the end, or the empty end itself, so the fragment is
  // either replaced or added: "/legal#terms" and "/legal" both become "/legal#data-licenses".
  // Undefined stays undefined and hides the button.
  const notice = legalUrl(t)?.replace(/(#.*)?$/, '#data-licenses');
  return (
    <Screen spacing={12}>
      <View style={styles.heading}>
        <Header leading="back" onLeadingPress={goBack} />
        <PageTitle
          variant="h2"
          subVariant="bodyS"
          title={t('handwrite.licenses.title')}
          sub={t('handwrite.licenses.intro')}
        />
      </View>
      {SOURCES.map((id) => (
        <Card key={id} padding={14} radius="lg" style={styles.source}>
          <Text weight="bold">{t(`handwrite.licenses.items.${id}.name`)}</Text>
          <Text variant="small" tone="soft">
            {t('handwrite.licenses.used', { what: t(`handwrite.licenses.items.${id}.what`) })}
          </Text>
          <Text variant="small" tone="muted">
            {t('handwrite.licenses.license', { name: t(`handwrite.licenses.items.${id}.license`) })}
          </Text>
        </Card>
      ))}
      <Text variant="small" tone="muted">
        {t('handwrite.licenses.arphic')}
      </Text>
      {notice !== undefined && (
        <Button variant="secondary" label={t('handwrite.licenses.link')} onPress={() => void openAddress(notice)} />
      )}
    </Screen>
  );
}

const styles = StyleSheet.create({ heading: { gap: 6, marginBottom: 4 }, source: { gap: 2 } });
