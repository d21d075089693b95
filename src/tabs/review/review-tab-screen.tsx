/*
 * Loads the review queue and shows the due cards, the points to learn again and the weak skills.
 * The three sections appear only once the load is ready; until then, or after a failure,
 * `DataPending` stands in for them. The links to the library and to exploring lie outside that
 * condition, so they work whatever the queue does.
 */
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAsync, useRefreshOnFocus } from '@/core/use-async';
import { services } from '@/services';
import { PATH_ROUTES } from '@/shell/navigation/path-routes';
import { reviewSender } from '@/shell/sender/review-sender';
import { DataPending, IconTile, PageTitle, Screen } from '@/ui';
import { cardsLeft } from '@/vocab';
import { LinkRow } from '../links';
import { DueCards } from './due-cards';
import { RelearnPoints } from './relearn-points';
import { WeakSkills } from './weak-skills';

/**
 * Sending comes first and is awaited, so that the queue is asked for after those answers have gone
 * out; otherwise cards just answered could still be counted as due.
 */
async function loadQueue() {
  // The last answers of a review that was just closed may still be on their way.
  await reviewSender.sendFirst();
  // The two don't depend on each other and run side by side. If either fails, the whole load
  // fails.
  const [queue, left] = await Promise.all([services.reviewQueue.queue(), cardsLeft()]);
  // Counts from `cardsLeft` win over those of the queue when there are any. The minutes and the
  // lists still come from the queue.
  return left ? { ...queue, counts: left.counts } : queue;
}

export function ReviewTabScreen() {
  const { t } = useTranslation();
  const queue = useAsync(loadQueue);
  // The tab can stay mounted under the review, so coming back needs a refresh of its own to update
  // the counts.
  useRefreshOnFocus(queue.refresh);

  return (
    <Screen spacing={16} safeBottom={false}>
      <PageTitle title={t('reviewTab.title')} />
      <DataPending load={queue} />
      {queue.status === 'ready' && (
        <>
          <DueCards counts={queue.data.counts} minutes={queue.data.minutes} />
          <RelearnPoints points={queue.data.relearn} />
          <WeakSkills skills={queue.data.weak} />
        </>
      )}
      <View style={styles.links}>
        <LinkRow
          href={PATH_ROUTES.library}
          leading={<IconTile icon="book" />}
          title={t('reviewTab.library.title')}
          caption={t('reviewTab.library.caption')}
        />
        <LinkRow
          href={PATH_ROUTES.explore}
          leading={<IconTile icon="globe" />}
          title={t('explore.entry.title')}
          caption={t('explore.entry.caption')}
        />
      </View>
    </Screen>
  );
}

const styles = StyleSheet.create({ links: { gap: 8 } });
