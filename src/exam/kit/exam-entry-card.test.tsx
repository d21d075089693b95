/*
 * Opens the entry card in a routed screen with the exam service mocked, and checks its wording,
 * its press and its absence.
 */
import { fireEvent, screen } from 'expo-router/testing-library';
import { i18n } from '@/core/i18n';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import { DEFAULT_EXAM_PROFILE } from '@/services/http/exam/exam.records';
import { Empty, here, open, pass } from '@/shell/testing/walk';
import { ExamEntryCard } from './exam-entry-card';

const list = jest.spyOn(services.exam, 'list');
const routes = { index: Empty, practice: ExamEntryCard, exam: Empty };

beforeEach(() => i18n.changeLanguage('en'));

// Two exams come back, and only the first may name the card. The unit "level" picks the variant of
// the body that says "Set the level".
it('names the first exam in the words of its scale, and opens it', async () => {
  list.mockResolvedValue(['Ladder', 'Coast'].map((name) => ({ id: name, name, variants: [] })));
  const scale = { ...DEFAULT_EXAM_PROFILE.scale, unit: 'level' };
  jest.spyOn(services.exam, 'profile').mockResolvedValue({ ...DEFAULT_EXAM_PROFILE, scale });
  await open(routes, '/practice');
  await pass(100);
  fireEvent.press(screen.getByRole('button', { name: /^Ladder preparation\. Set the level/ }));
  expect(here()).toBe('/exam');
});

// Without a ready list there is no exam, so the card draws nothing, not even an error.
it('stays away when the list can’t be had', async () => {
  list.mockRejectedValue(new ServiceError('network'));
  await open(routes, '/practice');
  expect(screen.queryByRole('button')).toBeNull();
});
