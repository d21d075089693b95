import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, useWindowDimensions } from 'react-native';
import { useGoBack } from '@/shell/navigation/go-back';
import { reviewSender } from '@/shell/sender/review-sender';
import { Button, PageTitle, RetryWarning, Screen, TapShield, Text } from '@/ui';
import { SCREEN_SIDE } from '@/ui/layout/screen';
import { touch } from '@/ui/theme';
import { VocabHeader } from '../kit/vocab-header';
import { CharTypeCard } from './cards/character/type-card';
import { CharWriteCard } from './cards/character/write-card';
import { ExprCard } from './cards/expression/expr-card';
import { FixCard } from './cards/fix-card';
import { GrammarCard } from './cards/grammar-card';
import { ListenCard } from './cards/listen-card';
import { SayCard } from './cards/say-card';
import { SoundCard } from './cards/sound-card';
import type { ReviewCard } from './rules/queue';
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

const sendAnswers = () => void reviewSender.flush();

type SessionProps = {
  queue: readonly ReviewCard[];
  /** Given when a part of the cards could not be loaded. */
  onLoadRest?: () => void;
};

export function Session({ queue, onLoadRest }: SessionProps) {
  const { t } = useTranslation();
  const [position, setPosition] = useState(0);
  const { rate, judge, pass } = useAnswers();
  const words = queue.flatMap((entry) => ('word' in entry ? [entry.word] : []));

  function cardOf(entry: ReviewCard) {
    const progress = <Progress text={t(PROGRESS[entry.kind], { n: position + 1, total: queue.length })} />;
    const frame = {
      header: <VocabHeader onExit={sendAnswers} trailing={progress} />,
      onNext() {
        pass(entry);
        setPosition(position + 1);
      },
    };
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

  const entry = queue[position];
  return (
    <TapShield key={position} style={styles.page}>
      {entry ? cardOf(entry) : <Closing count={queue.length} onLoadRest={onLoadRest} />}
    </TapShield>
  );
}

function Progress({ text }: { text: string }) {
  // The guide's control floats over the middle of the header.
  const maxWidth = useWindowDimensions().width / 2 - SCREEN_SIDE - touch.min / 2;
  return (
    <Text variant="small" weight="semibold" tone="muted" aria-live="polite" style={[styles.progress, { maxWidth }]}>
      {text}
    </Text>
  );
}

function Closing({ count, onLoadRest }: { count: number; onLoadRest?: () => void }) {
  const { t } = useTranslation();
  const goBack = useGoBack('/');
  function leave() {
    sendAnswers();
    goBack();
  }
  return (
    <Screen spacing={16} footer={<Button label={t('review.done.back')} onPress={leave} />}>
      <VocabHeader onExit={sendAnswers} />
      {count > 0 && <PageTitle title={t('review.done.title')} sub={t('review.done.body', { count })} />}
      {count === 0 && !onLoadRest && <PageTitle title={t('review.empty.title')} sub={t('review.empty.body')} />}
      {onLoadRest && <RetryWarning size="sm" message={t('review.done.restFailed')} onRetry={onLoadRest} />}
    </Screen>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 }, progress: { textAlign: 'right' } });
