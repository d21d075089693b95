import { fireEvent, screen } from 'expo-router/testing-library';
import { i18n } from '@/core/i18n';
import { services } from '@/services';
import { DEFAULT_EXAM_PROFILE } from '@/services/http/exam/exam.records';
import type { ExamAttempt } from '@/services/http/exam/exam-attempt.records';
import { dropSession } from '@/shell/session-end';
import { Empty, open, pass } from '@/shell/testing/walk';
import { setGuideSetting } from '@/voice/guide/guide-voice';
import { ExamAttemptScreen } from '../attempt-screen';
import { clearDrafts } from '../drafts/exam-drafts';

type Operation = keyof typeof services.exam;
const spies = new Map<Operation, jest.SpyInstance>();

/** One of the gateway's operations. Until a test says what it answers, the answer never comes. */
export const gateway = (operation: Operation) => spies.get(operation) as jest.SpyInstance;

/** Gives each test of a file a silent gateway and a device without drafts. */
export function standInExam() {
  for (const operation of Object.keys(services.exam) as Operation[]) {
    spies.set(operation, jest.spyOn(services.exam, operation));
  }
  beforeEach(async () => {
    dropSession();
    for (const spy of spies.values()) spy.mockReset().mockImplementation(() => new Promise(() => {}));
    gateway('saveDraft').mockResolvedValue({ saved: true });
    gateway('profile').mockResolvedValue({ ...DEFAULT_EXAM_PROFILE, writing: { allowBlank: true } });
    clearDrafts('a1', ['listening', 'reading', 'writing', 'speaking']);
    jest.useFakeTimers();
    // Failed operations are logged.
    await i18n.changeLanguage('en');
    setGuideSetting(false);
  });
}

/** Opens the attempt's screen on a gateway that goes on answering with this attempt, or does what it was told to. */
export async function sit(attempt?: ExamAttempt) {
  if (attempt) gateway('attempt').mockResolvedValue(attempt);
  const routes = {
    index: Empty,
    'exam/result': Empty,
    'exam/review': Empty,
    'exam/attempt': () => <ExamAttemptScreen exam="general" attemptId="a1" />,
  };
  await open(routes, '/exam/attempt');
}

/** Presses a button, and says yes to the question about it, whose button has the same name. */
export async function insistOn(name: string) {
  for (let presses = 0; presses < 2; presses += 1) {
    for (const button of screen.getAllByRole('button', { name })) fireEvent.press(button);
    await pass(400);
  }
}
