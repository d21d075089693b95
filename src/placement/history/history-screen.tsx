/*
 * Lists the learner's placement runs with a chart of levels above them and a button to take the
 * test below. One load feeds everything: chartBars makes the bars from the runs, and withRises
 * gives the rows together with any level reached. The header and the footnote of the list are
 * there in every state, while loading, failure and an empty history share the card that takes the
 * place of the rows.
 */
import { useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { FlatList, StyleSheet, useWindowDimensions, View } from 'react-native';
import { targetName } from '@/core/i18n/lookup';
import { useAsync } from '@/core/use-async';
import { services } from '@/services';
import { logFailure } from '@/services/diagnostics-log';
import { failureText } from '@/services/failure-text';
import { useGoBack } from '@/shell/navigation/go-back';
import { Button, Card, Header, PageTitle, Screen, Text } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { RETAKE_HREF } from '../retake/retake-href';
import { LevelChart } from './level-chart';
import { RunRow } from './run-row';
import { chartBars, withRises } from './runs';

const loadRuns = () =>
  services.placement.runs().catch((error: unknown) => {
    // The error is thrown again after logging; otherwise the load would count as a success and the
    // screen couldn't offer a retry.
    logFailure('placement.history', error);
    throw error;
  });

/** The margins of the page, of the card and of the chart, on both sides together. */
const AROUND_CHART = 96;

/**
 * Keyed by the status of the load. The note for "ready" appears just when there are no runs, since
 * the list shows its empty component then.
 */
const NOTES = { loading: 'common.loading', ready: 'placementV2.history.empty' } as const;

export function HistoryScreen() {
  const { t } = useTranslation();
  const router = useRouter();
  useGuide('placementHistory');
  const goBack = useGoBack('/');
  const history = useAsync(loadRuns);
  // Empty during loading and after a failure as well, so the list falls back to its note in those
  // states.
  const runs = history.status === 'ready' ? history.data : [];
  // Known only once the load has succeeded. Until then the button offers a retake.
  const isFirst = history.status === 'ready' && runs.length === 0;
  const { width, fontScale } = useWindowDimensions();
  // Labels grow with the font scale, so the room is measured in unscaled text: a window of 396 at
  // scale 1.5 leaves (396 - 96) / 1.5 = 200.
  const bars = chartBars(runs, (width - AROUND_CHART) / fontScale);

  // The page itself must not scroll, because the FlatList does and needs a bounded height to
  // render its rows lazily.
  return (
    <Screen
      scroll={false}
      spacing={8}
      footer={
        <Button
          label={t(isFirst ? 'placementV2.suggest.take' : 'placementV2.history.retake')}
          onPress={() => router.navigate(RETAKE_HREF)}
        />
      }
    >
      <Header leading="back" leadingLabel={t('placementV2.history.back')} onLeadingPress={goBack} />
      <FlatList
        data={withRises(runs)}
        keyExtractor={({ run }) => run.id}
        renderItem={({ item, index }) => <RunRow {...item} isFirst={index === 0} isLast={index === runs.length - 1} />}
        showsVerticalScrollIndicator={false}
        ListHeaderComponent={
          <View style={styles.top}>
            <PageTitle
              title={t('placementV2.history.title')}
              sub={t('placementV2.history.subtitle', { target: targetName(t) })}
            />
            {bars.length > 0 && <LevelChart bars={bars} />}
          </View>
        }
        ListEmptyComponent={
          <Card style={styles.note}>
            <Text tone={history.status === 'error' ? 'danger' : 'muted'} aria-live="polite">
              {t(history.status === 'error' ? failureText(history.error, 'loading') : NOTES[history.status])}
            </Text>
            {history.status === 'error' && <Button variant="text" label={t('common.retry')} onPress={history.reload} />}
          </Card>
        }
        ListFooterComponent={
          <Text variant="caption" tone="muted" style={styles.footnote}>
            {t('placementV2.history.fair')}
          </Text>
        }
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  top: { gap: 16, marginBottom: 16 },
  note: { gap: 8 },
  footnote: { marginTop: 16 },
});
