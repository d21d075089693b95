/*
 * Shows how far the learner's vocabulary has come: estimates at the top, then the words by branch
 * or by tier, and a footer of buttons to scenes, reviews and the size test. The progress is the
 * main load; the review cards come along as an extra, and the scenes load separately to decide on
 * one button. Progress and cards are both asked for through afterReviews, so that they follow the
 * reviews still being sent.
 */
import { useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { formatDate, formatInteger } from '@/core/formatters';
import { targetName } from '@/core/i18n/lookup';
import { useAsync, useRefreshOnFocus } from '@/core/use-async';
import { services } from '@/services';
import type { VocabProgress } from '@/services/http/vocabulary/vocab.records';
import { useGoBack } from '@/shell/navigation/go-back';
import { usePathEnabled } from '@/shell/navigation/path-access';
import { afterReviews } from '@/shell/sender/review-sender';
import { Button, Card, DataPending, Header, PageTitle, Screen, Text } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { loadCards } from '../review/load-cards';
import { VocabBranchesView } from './branches/branches-view';
import { logged } from './logged';
import { Stat, StatRow } from './tiers/stat';
import { TierLegend } from './tiers/tier-bar';
import { TierCards } from './tiers/tier-cards';

/**
 * Learners with access to the path see the branches, the others the tier cards; the estimates
 * above are the same for both.
 */
export function ProgressScreen() {
  const { t } = useTranslation();
  useGuide('vocabProgress');
  const goBack = useGoBack('/');
  const isOnPath = usePathEnabled();
  // A failure of the progress request is logged and thrown on, so the load still ends in its error
  // state. The cards are an extra beside it, read separately through load.extras.
  const load = useAsync(
    () => afterReviews(() => services.vocab.progress().catch(logged('vocab.progress'))),
    () => ({ cards: afterReviews(loadCards) }),
  );
  // A failed scene list shows no error; the button to the scenes simply stays away.
  const scenes = useAsync(() => services.vocab.scenes());
  useRefreshOnFocus(load.refresh);
  // Null until the progress is ready, which holds back the footer and the body together. For the
  // due count below, a loaded queue wins even when it is empty: 0 cards in the queue and a
  // progress count of 5 give 0, since ?? skips only null and undefined.
  const progress = load.status === 'ready' ? load.data : null;
  // The gateway's count leaves out the cards of the path, and may hold some that are answered.
  const dueToday = load.extras.cards?.queue.length ?? progress?.dueToday ?? 0;
  const hasScenes = scenes.status === 'ready' && scenes.data.length > 0;

  // The footer depends on the progress because the test button and the fallback for the due count
  // read it.
  return (
    <Screen spacing={16} footer={progress && <WaysOn progress={progress} dueToday={dueToday} hasScenes={hasScenes} />}>
      <Header leading="back" onLeadingPress={goBack} />
      <PageTitle kicker={t('vocabProgress.overline', { target: targetName(t) })} title={t('vocabProgress.title')} />
      <DataPending load={load} layout="cards" failedText={t('vocabProgress.loadFailed')} />
      {progress && (
        <>
          <Estimates progress={progress} />
          {progress.tierUpReady && <TierUpNotice />}
          {isOnPath ? <VocabBranchesView /> : <TierCards progress={progress} />}
          <TierLegend />
          <Text variant="micro" tone="muted">
            {t('vocabProgress.estimateNote')}
          </Text>
        </>
      )}
    </Screen>
  );
}

/**
 * Without a size estimate, the first figure is the number of learned words, and the note about not
 * being tested appears only if a test is offered. With an estimate, it is marked as approximate
 * and dated if the date is known.
 */
function Estimates({ progress: { sizeEst, testedAt, learned, sizeTest, coverage } }: { progress: VocabProgress }) {
  const { t, i18n } = useTranslation();
  // Also formats the coverage, which is not multiplied by 100 and so must arrive as a percentage.
  // A null coverage shows a dash, whereas 0 shows as a real value.
  const whole = (value: number) => formatInteger(value, i18n.language);
  return (
    <StatRow>
      {sizeEst === null ? (
        <Stat
          label={t('vocabProgress.learnedSoFar')}
          value={whole(learned)}
          sub={sizeTest ? t('vocabProgress.notTested') : null}
        />
      ) : (
        <Stat
          label={t('vocabProgress.size')}
          value={t('vocabProgress.approx', { value: whole(sizeEst) })}
          sub={testedAt && t('vocabProgress.testedOn', { date: formatDate(testedAt, i18n.language) })}
        />
      )}
      <Stat
        label={t('vocabProgress.coverage')}
        value={coverage === null ? '—' : t('vocabProgress.percent', { value: whole(coverage) })}
        sub={t('vocabProgress.coverageSub')}
      />
    </StatRow>
  );
}

/**
 * Offers the way to the next tier; it is drawn only while the progress says that the learner is
 * ready.
 */
function TierUpNotice() {
  const { t } = useTranslation();
  const router = useRouter();
  return (
    <Card tone="primarySoft" style={styles.notice}>
      <Text weight="bold" tone="primary" style={styles.noticeText}>
        {t('vocabProgress.tierUpReady')}
      </Text>
      <Button
        size="sm"
        fullWidth={false}
        label={t('vocabProgress.tierUpOpen')}
        onPress={() => router.navigate('/vocab/tier-up')}
      />
    </Card>
  );
}

type WaysOnProps = { progress: VocabProgress; dueToday: number; hasScenes: boolean };

/**
 * Each button has its own condition. The size test is the primary button only when no reviews are
 * due, so that the review button keeps the emphasis otherwise; its label asks for a retest once an
 * estimate exists.
 */
function WaysOn({ progress: { sizeTest, sizeEst }, dueToday, hasScenes }: WaysOnProps) {
  const { t } = useTranslation();
  const router = useRouter();
  return (
    <View style={styles.ways}>
      {hasScenes && (
        <Button
          variant="secondary"
          size="sm"
          icon="play"
          label={t('scene.entry')}
          onPress={() => router.navigate('/vocab/scenes')}
        />
      )}
      {dueToday > 0 && (
        <Button
          size="sm"
          label={t('vocabProgress.review', { count: dueToday })}
          onPress={() => router.navigate('/vocab/review')}
        />
      )}
      {sizeTest && (
        <Button
          variant={dueToday > 0 ? 'secondary' : 'primary'}
          size="sm"
          label={t(sizeEst === null ? 'vocabProgress.test' : 'vocabProgress.retest')}
          onPress={() => router.navigate('/vocab/size-test')}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  notice: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  noticeText: { flex: 1 },
  ways: { gap: 8 },
});
