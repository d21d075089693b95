/*
 * Lists grammar points to learn again, each as a card that opens the point. A card shows the
 * title, how often it came up as `count`, an example if there is one, and the call to go there.
 * The same parts are put together again for screen readers.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { getTarget } from '@/core/target';
import type { RelearnPoint } from '@/services/http/vocabulary/review-queue.records';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { Pill, Text } from '@/ui';
import { CardButton } from '../links';
import { SectionTitle } from '../section-title';

/**
 * The point serves as key and must be unique in the list. The title goes into the address along
 * with it.
 */
export function RelearnPoints({ points }: { points: RelearnPoint[] }) {
  const { t } = useTranslation();
  // Without points the heading is left out too, so it never stands over nothing.
  if (points.length === 0) return null;
  // Filtering the parts of the hint before they are joined avoids a stray ". " when there is no
  // example. The example is marked with the language being learned, as it differs from that of the
  // interface around it.
  return (
    <View style={styles.list}>
      <SectionTitle>{t('reviewTab.relearnTitle')}</SectionTitle>
      {points.map(({ point, title, count, example }) => (
        <CardButton
          key={point}
          href={PATH_ROUTES.grammarPoint(point, title)}
          label={t('reviewTab.relearnA11y', { title, count })}
          hint={[t('reviewTab.relearnCount', { count }), example, t('reviewTab.relearnGo')].filter(Boolean).join('. ')}
          style={styles.card}
        >
          <View style={styles.head}>
            <Text variant="bodyS" weight="bold" style={styles.title}>
              {title}
            </Text>
            <Pill tone="warn" label={t('reviewTab.relearnCount', { count })} />
          </View>
          {example ? (
            <Text variant="small" tone="muted" language={getTarget()}>
              {t('reviewTab.quote', { text: example })}
            </Text>
          ) : null}
          <Text variant="small" weight="semibold" tone="primary">
            {t('reviewTab.relearnGo')}
          </Text>
        </CardButton>
      ))}
    </View>
  );
}

/**
 * The head wraps, so a pill that doesn't fit beside a long title moves below it. The title is
 * capped at the full width and breaks into lines instead of running out of the card.
 */
const styles = StyleSheet.create({
  list: { gap: 8 },
  card: { gap: 6 },
  head: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 8, rowGap: 4 },
  title: { maxWidth: '100%' },
});
