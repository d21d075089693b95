/*
 * Runs the two spoken cards on a mock recorder, with the grading service replaced by fixed or
 * delayed results. The first table checks that the why-wrong sheet opens for wrong words and not
 * for a wrong sound. The second checks that a grade arriving after the learner gave up leaves the
 * screen unchanged.
 */
import { screen } from 'expo-router/testing-library';
import type { ComponentType } from 'react';
import { i18n } from '@/core/i18n';
import { services } from '@/services';
import type { WordSayResult } from '@/services/http/vocabulary/vocab.records';
import { createMockRecorder } from '@/services/mock/devices/recorder';
import { newLearner } from '@/shell/sender/testing';
import { Empty, later, open, press, speak } from '@/shell/testing/walk';
import { spoken, wordOf } from '../../lesson/testing';
import { GrammarCard } from './grammar-card';
import { SayCard } from './say-card';

const frame = { header: null, onNext: jest.fn() };
const onAnswer = jest.fn();
const card = {
  id: 'g',
  scenarioId: null,
  said: 'I need a tea',
  correct: 'I need it.',
  hint: null,
  createdAt: '2026-01-01T00:00:00.000Z',
};
const nextS = { again: 60, hard: 600, good: 86400, easy: 345600 };
/**
 * Wrapped without props, because the cards are opened as screens and could not be given any there.
 */
const Grammar = () => <GrammarCard {...frame} card={{ ...card, nextS }} onAnswer={onAnswer} />;
const Say = () => <SayCard {...frame} word={wordOf('tea')} onAnswer={onAnswer} />;

beforeEach(async () => {
  newLearner();
  // The mock is shared by the tests, and the second table looks at its very first call.
  onAnswer.mockClear();
  await i18n.changeLanguage('en');
  Object.assign(services, { recorder: createMockRecorder() });
});

// The fourth column is the button that closes the sheet, empty where no sheet is expected. The
// last is the button that must remain: the sentence can be tried again, while the word card moves
// on.
it.each<[string, ComponentType, boolean, string, string]>([
  ['a sentence in other words', Grammar, false, 'Say it correctly', 'Hold to speak'],
  ['a right sentence with an unclear sound', Grammar, true, '', 'Hold to speak'],
  ['another word', Say, false, 'Back to the card', 'Next card'],
  ['the right word with an unclear sound', Say, true, '', 'Next card'],
])('explains %s only if the words are wrong', async (_what, Card, match, button, after) => {
  // The grade is bad in all four rows, so the match alone decides whether the sheet appears.
  jest.spyOn(services.vocab, 'say').mockResolvedValue(spoken('bad', { match, heard: 'something' }));
  await open({ index: Empty, card: Card }, '/card');
  await speak();
  expect(onAnswer).toHaveBeenCalledWith('again');
  expect(screen.queryByText('Why it is wrong') !== null).toBe(!match);
  expect(screen.queryByText(/^Say the whole sentence/) !== null).toBe(!match && Card === Grammar);
  // The word that was graded, with its level.
  expect(screen.queryByText('said') !== null).toBe(match);
  if (button) await press(button);
  screen.getByRole('button', { name: after });
});

it.each<[string, ComponentType, string]>([
  ['word', Say, 'Can’t remember? Show the word'],
  ['sentence', Grammar, 'Show the correct sentence'],
])('says nothing about a %s that is graded after the learner gave up', async (_what, Card, giveUp) => {
  // Holds the grade back, so that giving up falls between speaking and the result.
  const grade = later<WordSayResult>();
  jest.spyOn(services.vocab, 'say').mockReturnValue(grade.promise);
  await open({ index: Empty, card: Card }, '/card');
  await speak();
  await press(giveUp);
  await grade.arrive(spoken('good', { heard: 'something' }));
  // Looks at the first call alone, since the late grade may be reported as well.
  expect(onAnswer.mock.calls[0]).toEqual(['again']);
  expect(screen.queryByText('said')).toBeNull();
  expect(screen.queryByText(/^(Right|You said)/)).toBeNull();
  screen.getByRole('button', { name: 'Next card' });
});
