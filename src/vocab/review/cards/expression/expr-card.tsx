/*
 * Selects the card for an expression from the exercise mode and from what the word has to offer.
 * Natural and order exercises need no other words and are drawn at once. The rest, and an order
 * exercise that couldn't be made, first load a pool of words; if no choice exercise comes of it,
 * the listening card takes over with the same pool.
 */
import { useState } from 'react';
import { useAsync } from '@/core/use-async';
import { DataPending } from '@/ui';
import { CardPage } from '../../parts/card-page';
import { loadPool } from '../../parts/load-pool';
import { choiceExercise, orderExercise } from '../../rules/exercises';
import type { ExprMode } from '../../rules/queue';
import { ListenCard, type ListenCardProps } from '../listen-card';
import { ChoiceCard } from './choice-card';
import { NaturalCard } from './natural-card';
import { OrderCard } from './order-card';

type ExprCardProps = ListenCardProps & { mode: ExprMode };

/** An expression in the exercise of the day, or in a simpler one where that could not go wrong. */
export function ExprCard({ mode, session, ...card }: ExprCardProps) {
  // Made once on mount, because the order card remembers tiles by their place and a new set during
  // a redraw would change what those places mean. Null means another mode or no usable sentence.
  const [order] = useState(() => (mode === 'order' ? orderExercise(card.word) : null));
  if (mode === 'natural') return <NaturalCard {...card} />;
  if (order) return <OrderCard {...card} exercise={order} />;
  return <WithPool {...card} mode={mode} session={session} />;
}

function WithPool({ mode, session, ...card }: ExprCardProps) {
  const load = useAsync(async () => {
    // A failed load counts as an empty pool, so the learner still gets a card instead of an error.
    const pool = await loadPool(card.word).catch(() => []);
    return { pool, exercise: choiceExercise(mode, card.word, pool) };
  });
  if (load.status !== 'ready') {
    return (
      <CardPage header={card.header} onNext={card.onNext} isAnswered={false}>
        <DataPending load={load} layout="cards" />
      </CardPage>
    );
  }
  const { pool, exercise } = load.data;
  if (exercise) return <ChoiceCard {...card} exercise={exercise} />;
  return <ListenCard {...card} session={session} pool={pool} />;
}
