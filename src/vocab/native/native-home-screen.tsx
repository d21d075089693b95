/*
 * Opens the native expressions: the book of groups first, then the scenes. The two are loaded
 * separately, so the book can appear while the scenes are still on their way or have failed.
 * Scenes wait for the book, because they are shown only where it is available.
 */
import { useTranslation } from 'react-i18next';
import { useAsync, useRefreshOnFocus } from '@/core/use-async';
import { services } from '@/services';
import { failureText } from '@/services/failure-text';
import { afterReviews } from '@/shell/sender/review-sender';
import { Banner, PageTitle, RetryWarning, Screen, WaitBlock } from '@/ui';
import { keepLesson, VocabHeader } from '../kit/vocab-header';
import { cardsLeft } from '../review/load-cards';
import { ExpressionBook } from './expression-book';
import { NativeScenes } from './native-scenes';

async function loadBook() {
  const [book, left] = await Promise.all([services.vocab.native(), cardsLeft()]);
  // The count can't promise more than the cards that are left: 12 due with 8 expressions left
  // shows 8. Without an answer from cardsLeft the book's own number stands.
  return left ? { ...book, due: Math.min(book.due, left.expressions) } : book;
}

export function NativeHomeScreen() {
  const { t } = useTranslation();
  const overview = useAsync(() => afterReviews(loadBook));
  const scenes = useAsync(() => afterReviews(() => services.vocab.scenes('native')));
  // Coming back from a review or a group changes the counts, so both loads are refreshed on focus.
  useRefreshOnFocus(overview.refresh);
  useRefreshOnFocus(scenes.refresh);

  const loads = [overview, scenes];
  // One warning is enough when both loads fail: the first error gives the message, and the retry
  // reloads both.
  const failed = loads.find((load) => load.status === 'error');
  const book = overview.status === 'ready' ? overview.data : null;
  // Compared with false on purpose: while the book is loading or has failed this is undefined, and
  // the screen doesn't claim that the expressions are unavailable.
  const isMissing = book?.available === false;
  function reload() {
    overview.reload();
    scenes.reload();
  }

  return (
    <Screen spacing={16}>
      <VocabHeader onExit={keepLesson} />
      {/* The subtitle tells of Americans, which a learner of another language wouldn't look for. */}
      <PageTitle title={t('native.title')} sub={isMissing ? undefined : t('native.subtitle')} subVariant="bodyS" />
      {failed && <RetryWarning size="sm" message={t(failureText(failed.error, 'loading'))} onRetry={reload} />}
      {isMissing && <Banner message={t('native.unavailable')} />}
      {book?.available && <ExpressionBook overview={book} />}
      {book?.available && scenes.status === 'ready' && <NativeScenes scenes={scenes.data} />}
      {loads.some(({ status }) => status === 'loading') && <WaitBlock onRetry={reload} />}
    </Screen>
  );
}
