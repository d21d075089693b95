/*
 * Drives two exam screens through the router and checks that each shows bands in its own exam's
 * scale, though both read one shared active profile.
 */
import { router, useLocalSearchParams } from 'expo-router';
import { act, screen } from 'expo-router/testing-library';
import { i18n } from '@/core/i18n';
import { services } from '@/services';
import { ServiceError } from '@/services/errors';
import { DEFAULT_EXAM_PROFILE, type ExamProfile } from '@/services/http/exam/exam.records';
import { Empty, later, open, pass } from '@/shell/testing/walk';
import { BandRange } from './band-range';
import { useExamProfile } from './exam-profile';

const profile = jest.spyOn(services.exam, 'profile');
/**
 * Only level 3 gets a name, so 3 shows which profile is in use while 4 stays a number.
 */
const named = (name: string): ExamProfile => ({ ...DEFAULT_EXAM_PROFILE, levelNames: { 3: name } });

function ExamScreen() {
  useExamProfile(useLocalSearchParams<{ exam: string }>().exam);
  return <BandRange lo={3} hi={4} />;
}
const routes = { index: Empty, exam: ExamScreen };

async function go(step: () => void) {
  act(step);
  await pass(100);
}

beforeEach(() => i18n.changeLanguage('en'));

it('shows each screen its own exam’s scale: after a return, a failed reload and a late answer for another', async () => {
  profile.mockResolvedValueOnce(named('First'));
  await open(routes, '/exam?exam=a');
  screen.getByText('about First–4.0');

  // Held open, so the default profile stands in for exam b and 3 reads "3.0".
  const slow = later<ExamProfile>();
  profile.mockReturnValueOnce(slow.promise);
  await go(() => router.push('/exam?exam=b'));
  screen.getByText('about 3.0–4.0');

  // The failed reload leaves the earlier profile of a, and the answer for b then comes too late to
  // replace it.
  profile.mockRejectedValueOnce(new ServiceError('network'));
  await go(() => router.back());
  await slow.arrive(named('Second'));
  expect(profile).toHaveBeenCalledTimes(3);
  screen.getByText('about First–4.0');
});
