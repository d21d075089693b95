/*
 * Leads the learner through the cards one at a time and ends on a closing page. Session holds the
 * position; each card reports its answer through useAnswers and calls onNext to move on. Cards may
 * still arrive during the session and join at the end, so the closing page can give way to a card
 * again.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { useGoBack } from '@/shell/navigation/go-back';
import { reviewSender } from '@/shell/sender/review-sender';
import { Button, PageTitle, RetryWarning, Screen, TapShield, Text, WaitBlock } from '@/ui';
import { VocabHeader } from '../kit/vocab-header';
import { CharTypeCard } from './cards/character/type-card';
import { CharWriteCard } from './cards/character/write-card';
import { ExprCard } from './cards/expression/expr-card';
import { FixCard } from './cards/fix-card';
import { GrammarCard } from './cards/grammar-card';
import { ListenCard } from './cards/listen-card';
import { SayCard } from './cards/say-card';
import { SoundCard } from './cards/sound-card';
import { cardId, type ReviewCard } from './rules/queue';
import { useAnswers } from './use-answers';

const PROGRESS = {
  listen: 'review.progress',
  say: 'review.progress',
  expr: 'review.progress',
  grammar: 'review.progressGrammar',
  fix: 'review.progressFix',
  sound: 'review.progressSound',
  charWrite: 'review.progressChar',
  charType: 'review.progressChar',
} as const;

/**
 * Starts the sending without waiting for it, so leaving is not held up by the network.
 */
const sendAnswers = () => void reviewSender.flush();

type SessionProps = {
  /** Those that come later are asked at the end. */
  queue: readonly ReviewCard[];
  /** Given while a part of the cards is missing. */
  rest?: { isComing: boolean; onLoad: () => void };
};

export function Session({ queue: known, rest }: SessionProps) {
  const { t } = useTranslation();
  // Keeps the queue of the first render. A later one has the new cards threaded between the words,
  // which would shift the cards under the current position.
  const [first] = useState(known);
  const firstIds = new Set(first.map(cardId));
  // If the session began with 1 2 3 4 and the new queue is 1 2 3 fix 4, the learner gets 1 2 3 4
  // fix. Cards already in the session keep their places even if the new queue lacks them.
  const queue = [...first, ...known.filter((entry) => !firstIds.has(cardId(entry)))];
  const [position, setPosition] = useState(0);
  const { rate, judge, pass } = useAnswers();
  // The words of the whole session, handed to the listening and expression cards beside their own
  // word.
  const words = queue.flatMap((entry) => ('word' in entry ? [entry.word] : []));

  function cardOf(entry: ReviewCard) {
    const progress = <Progress text={t(PROGRESS[entry.kind], { n: position + 1, total: queue.length })} />;
    const frame = {
      header: <VocabHeader onExit={sendAnswers} trailing={progress} />,
      // `pass` closes the card first, so a grade that arrives later is not recorded. The next
      // position is counted from this render, so a second call from the same one does not skip a
      // card.
      onNext() {
        pass(entry);
        setPosition(position + 1);
      },
    };
    // Words and grammar reviews are graded with a rating through `rate`; the gateway's cards are
    // right or wrong and go through `judge`.
    switch (entry.kind) {
      case 'listen':
        return <ListenCard {...frame} word={entry.word} session={words} onAnswer={rate(entry)} />;
      case 'say':
        return <SayCard {...frame} word={entry.word} onAnswer={rate(entry)} />;
      case 'expr':
        return <ExprCard {...frame} mode={entry.mode} word={entry.word} session={words} onAnswer={rate(entry)} />;
      case 'grammar':
        return <GrammarCard {...frame} card={entry.card} onAnswer={rate(entry)} />;
      case 'fix':
        return <FixCard {...frame} card={entry.card} onAnswer={judge(entry)} />;
      case 'sound':
        return <SoundCard {...frame} card={entry.card} onAnswer={judge(entry)} />;
      case 'charWrite':
        return <CharWriteCard {...frame} card={entry.card} onAnswer={judge(entry)} />;
      case 'charType':
        return <CharTypeCard {...frame} card={entry.card} onAnswer={judge(entry)} />;
    }
  }

  // Undefined once the position has reached the end. When more cards are appended, the same
  // position points to the first of them.
  const entry = queue[position];
  // The key changes with each position, so a card starts with fresh state even when the next one
  // is of the same kind.
  return (
    <TapShield key={entry ? position : 'end'} style={styles.page}>
      {entry ? cardOf(entry) : <Closing count={queue.length} rest={rest} />}
    </TapShield>
  );
}

function Progress({ text }: { text: string }) {
  return (
    <Text variant="small" weight="semibold" tone="muted" aria-live="polite" style={styles.progress}>
      {text}
    </Text>
  );
}

/**
 * "Done" waits until no cards are on their way, and "empty" also needs that none failed to load.
 * After a failure the count of finished cards can stand beside the warning.
 */
function Closing({ count, rest }: { count: number } & Pick<SessionProps, 'rest'>) {
  const { t } = useTranslation();
  const goBack = useGoBack('/');
  function leave() {
    sendAnswers();
    goBack();
  }
  return (
    <Screen spacing={16} footer={<Button label={t('review.done.back')} onPress={leave} />}>
      <VocabHeader onExit={sendAnswers} />
      {count > 0 && !rest?.isComing && (
        <PageTitle title={t('review.done.title')} sub={t('review.done.body', { count })} />
      )}
      {count === 0 && !rest && <PageTitle title={t('review.empty.title')} sub={t('review.empty.body')} />}
      {rest?.isComing && <WaitBlock layout="cards" onRetry={rest.onLoad} />}
      {rest && !rest.isComing && <RetryWarning size="sm" message={t('review.done.restFailed')} onRetry={rest.onLoad} />}
    </Screen>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 }, progress: { textAlign: 'right' } });
