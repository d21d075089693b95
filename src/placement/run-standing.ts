// How far the learner's run has come, and how far the gateway has closed it. It is stored, since it must outlast a
// step back and a restart: the gateway refuses answers to a closed run, and hands out a new test to whoever asks for
// the form.
import { getSelfReport, KEYS, storage, useStored } from '@/core/storage';
import { getTarget } from '@/core/target';
import { accountState } from '@/shell/auth/account-state';

const MARKS = ['answered', 'offered', 'stopped', 'handedIn'] as const;
type Mark = (typeof MARKS)[number];

const keyOf = (mark: Mark) => `${KEYS.placementRun}.${getTarget()}.${mark}`;
/** Each level has a first test of its own. */
export const currentTest = () => (accountState() === 'onboarded' ? 'retake' : `level ${getSelfReport()}`);

const has = (mark: Mark) => storage.getText(keyOf(mark)) === currentTest();
const set = (mark: Mark) => storage.set(keyOf(mark), currentTest());
const clear = (mark: Mark) => storage.remove(keyOf(mark));

export const runStanding = {
  /** There are answers, which a skip would throw away. */
  hasAnswers: () => has('answered'),
  noteAnswers: () => set('answered'),
  /** The gateway has offered the early exit and the learner has read on: it would take a missing sentence for a yes. */
  isExitOpen: () => has('offered') && !has('stopped') && !has('handedIn'),
  noteOffer: () => set('offered'),
  /** The learner has taken the early exit: nothing more is said aloud. */
  isStopped: () => has('stopped'),
  stop: () => set('stopped'),
  /** The result was asked for, which closes the run, whether an answer came or not. */
  isHandedIn: () => has('handedIn'),
  handIn: () => set('handedIn'),
  /** The gateway has said that it needs more first. */
  reopen: () => clear('handedIn'),
  forget: () => MARKS.forEach(clear),
  /** A form is asked for. It takes the place of a run that was handed in, and of another level's. */
  beginOrResume() {
    if (has('handedIn') || !MARKS.some(has)) runStanding.forget();
  },
};

export const useIsStopped = () => useStored(runStanding.isStopped);
