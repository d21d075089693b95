/*
 * Checks the focus switch against a mocked gateway, in the cases where the screen and the stored
 * goal could drift apart: two quick presses of which the second fails to save, and a save that
 * fails although the goal did change. The switch must end where the gateway is last known to be.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { i18n } from '@/core/i18n';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import type { ExamGoal, ExamHome } from '@/services/http/exam/exam.records';
import { FocusCard } from './focus-card';

const goal = { targetBand: 7, focusSkill: 'writing' } as ExamGoal;

it('saves quick changes in their order, and after a failure shows what the gateway has', async () => {
  await i18n.changeLanguage('en');
  // Each save hangs until the test settles it by its index, which makes the order visible.
  const answers: ((outcome: Promise<ExamGoal>) => void)[] = [];
  const save = jest.spyOn(services.exam, 'saveGoal').mockImplementation(() => new Promise((end) => answers.push(end)));
  jest.spyOn(services.exam, 'home').mockRejectedValue(new ServiceError('network'));
  render(<FocusCard exam="ielts" skill="reading" goal={goal} />);
  await act(async () => fireEvent.press(screen.getByRole('switch')));
  await act(async () => fireEvent.press(screen.getByRole('switch')));
  // Two presses, but one call: the second save waits for the first.
  expect(save.mock.calls).toEqual([['ielts', { ...goal, focusSkill: 'reading' }]]);

  await act(async () => answers[0]?.(Promise.resolve(goal)));
  expect(save).toHaveBeenLastCalledWith('ielts', { ...goal, focusSkill: null });
  await act(async () => answers[1]?.(Promise.reject(new ServiceError('network'))));
  // On again: the first save went through, the second didn't, and `home` can't be read to learn
  // more.
  expect(screen.getByRole('switch')).toBeChecked();
  screen.getByText(/^Could not save/);
});

it('stays where the gateway has it although the answer was lost', async () => {
  jest.spyOn(services.exam, 'saveGoal').mockRejectedValue(new ServiceError('server_error'));
  jest.spyOn(services.exam, 'home').mockResolvedValue({ goal: { ...goal, focusSkill: 'reading' } } as ExamHome);
  render(<FocusCard exam="ielts" skill="reading" goal={goal} />);
  await act(async () => fireEvent.press(screen.getByRole('switch')));
  expect(screen.getByRole('switch')).toBeChecked();
  expect(screen.queryByRole('alert')).toBeNull();
});
