/*
 * Lets the learner move up a tier, or shows what is missing for it. Status and progress are loaded
 * together; the status decides between the top-tier title and the details of the next tier, and
 * also which buttons the footer holds. A status that arrives after a failed move takes the place
 * of the loaded one until the screen gains focus again. After a successful move the learner is
 * taken back to the progress page.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useAsync, useRefreshOnFocus } from '@/core/use-async';
import { services } from '@/services';
import type { TierUpStatus } from '@/services/http/vocabulary/vocab.records';
import { useGoBack } from '@/shell/navigation/go-back';
import { useStillHere } from '@/shell/navigation/still-here';
import { useAction } from '@/shell/use-action';
import { Banner, Button, DataPending, Header, PageTitle, Screen } from '@/ui';
import { useGuide } from '@/voice/guide/use-guide';
import { tierName } from '../../kit/meanings';
import { logged } from '../logged';
import { createMoveUp } from './move-up';
import { NextTier } from './next-tier';

/**
 * Both requests run side by side, and one failure fails the load. The order in the array is the
 * one in which `load.data` is taken apart below.
 */
const loadStanding = () =>
  Promise.all([services.vocab.tierUpStatus(), services.vocab.progress()]).catch(logged('vocab.tierUp'));

export function TierUpScreen() {
  const { t } = useTranslation();
  const router = useRouter();
  useGuide('tierUp');
  const goBack = useGoBack('/vocab/progress');
  const isStillHere = useStillHere();
  const load = useAsync(loadStanding);
  const action = useAction();
  /** What the gateway said after a move that failed. */
  const [newer, setNewer] = useState<TierUpStatus | null>(null);
  // Made once per mount, because the function remembers that an earlier request may have got
  // through. A new one on each render would forget that and could move the learner up twice.
  const [moveUp] = useState(() => createMoveUp(setNewer));
  // The size test may have met a criterion.
  useRefreshOnFocus(() => {
    // `newer` outranks the loaded status, so without this the refreshed data would stay hidden
    // behind it.
    setNewer(null);
    action.clearFailure();
    load.refresh();
  });
  const header = <Header leading="back" onLeadingPress={goBack} />;

  if (load.status !== 'ready') {
    return (
      <Screen spacing={16}>
        {header}
        <DataPending load={load} layout="cards" failedText={t('vocabProgress.loadFailed')} />
      </Screen>
    );
  }
  const [loaded, { tiers }] = load.data;
  const status = newer ?? loaded;
  // `status.next` is an index into `tiers` and null at the top. Index 0 is a valid tier, hence the
  // comparison with null.
  const next = status.next === null ? undefined : tiers[status.next];
  const nextName = next ? tierName(t, next.id) : '';

  async function start() {
    // The tier on display is the one to move from. `moveUp` also succeeds when the request failed
    // but the status then shows a higher tier.
    const hasMoved = await action.run('vocab.tierUp.apply', () => moveUp(status.tier));
    if (hasMoved && isStillHere()) router.dismissTo('/vocab/progress');
  }

  // The move is offered when there is a next tier and the status is ready. Otherwise there is a
  // way back, and also one to the test if listening is present and not met; the strict `=== false`
  // keeps that button away when the criterion is missing.
  const footer = (
    <>
      {action.failed && <Banner variant="warn" message={t('vocabProgress.tierUp.applyFailed')} />}
      {status.next !== null && status.ready ? (
        <Button
          label={t('vocabProgress.tierUp.start', { name: nextName })}
          disabled={action.busy}
          onPress={() => void start()}
        />
      ) : (
        <>
          {status.listening?.ok === false && (
            <Button label={t('vocabProgress.test')} onPress={() => router.navigate('/vocab/size-test')} />
          )}
          <Button variant="secondary" label={t('vocabProgress.tierUp.back')} onPress={goBack} />
        </>
      )}
    </>
  );
  return (
    <Screen spacing={16} footer={footer}>
      {header}
      {status.next === null ? (
        <PageTitle variant="h2" title={t('vocabProgress.tierUp.top')} />
      ) : (
        <NextTier status={status} current={tiers[status.tier]} nextName={nextName} />
      )}
    </Screen>
  );
}
