/*
 * Renders the card on the index route while a finished act is still on its way to the gateway,
 * then lets the answer come in. The card has to change its caption without being left and
 * reopened.
 */
import { screen } from 'expo-router/testing-library';
import { services } from '@/services';
import type { SceneProgressRecord } from '@/services/http/vocabulary/vocab-scenes.records';
import { FILM_SUMMARY } from '@/services/mock/vocabulary/scenes/train';
import { later, open, pass } from '@/shell/testing/walk';
import { sendAct } from '../unsent-acts';
import { TodayFilmCard } from './today-film-card';

it('shows where a film goes on, also when the gateway takes the last act late', async () => {
  // The `scenes` mock reads this variable at each call, so the new value has to be set before the
  // answer arrives: the reload that the answer starts would otherwise get 1/5 again.
  let progress: SceneProgressRecord = { ...FILM_SUMMARY.progress, done: 1, total: 5, next: 'words' };
  const answer = later<SceneProgressRecord>();
  jest.spyOn(services.vocab, 'scenes').mockImplementation(async () => [{ ...FILM_SUMMARY, progress }]);
  jest.spyOn(services.vocab, 'sceneProgress').mockReturnValue(answer.promise);
  sendAct({ sceneId: FILM_SUMMARY.id, act: 'words', score: null, at: '2026-01-01T00:00:00.000Z' });

  await open({ index: TodayFilmCard }, '/');
  await pass(2500);
  screen.getByText('1/5 acts done · next: Learn the words');
  progress = { ...progress, done: 2, next: 'cloze' };
  await answer.arrive(progress);
  await pass(100);
  screen.getByText('2/5 acts done · next: Fill the gaps');
});
