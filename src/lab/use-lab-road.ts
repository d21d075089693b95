import { type Href, useNavigation, useRouter } from 'expo-router';
import { startOver } from '@/shell/navigation/go-back';
import { type LabPosition, labSession } from './lab-session';

const MICROPHONES = { lab: '/lab/record', 'own-sentence': '/lab/own-sentence' } as const;
const HOMES = ['index', '(tabs)'];

/** Reads a sentence aloud to see its melody. */
export const READ_FOR_MELODY = '/lab/record?next=melody';

/** Where a sentence was read aloud. */
export type ReadingPlace = keyof typeof MICROPHONES;

export const isReadingPlace = (name: unknown): name is ReadingPlace =>
  typeof name === 'string' && Object.hasOwn(MICROPHONES, name);

/** The ways between the screens of the lab. The record screen stays on the stack beneath all others. */
export function useLabRoad() {
  const router = useRouter();
  const navigation = useNavigation();

  /** Closes the lab's screens, and none of those from which it was opened. */
  function leaveFor(next?: '/listening/dictation') {
    // A second press would close as many again.
    if (!navigation.isFocused()) return;
    const stack = navigation.getState()?.routes ?? [];
    const opener = stack.findLastIndex(({ name }) => !name.startsWith('lab/'));
    if (opener < 0) return startOver(next);
    router.dismiss(stack.length - 1 - opener);
    if (!next) return;
    // Dictation ends on a home tab, unless it is told that a lesson waits below.
    const isFromHome = HOMES.includes(stack[opener]?.name ?? '');
    router.navigate(isFromHome ? next : `${next}?back=1`);
  }

  /** What was read already must be forgotten, or the microphone waits for a tap. */
  function readAgainAt(microphone: Href) {
    router.dismissTo(microphone);
    labSession.set({ result: null });
  }

  return {
    toRecord: () => router.dismissTo('/lab/record'),
    /** To the microphone beneath the melody, or back to it where the melody has taken its place. */
    sayAgain: () => readAgainAt(READ_FOR_MELODY),
    /** To the microphone, for another try at the sentence of a result: one of the lab, or the learner's own. */
    readAgain: (place: ReadingPlace) => readAgainAt(MICROPHONES[place]),
    /** To the next sentence, or on to dictation after the last one. */
    nextSentence({ index, total }: LabPosition) {
      if (labSession.advance(index, total)) {
        router.dismissTo('/lab/record');
      } else {
        leaveFor('/listening/dictation');
        labSession.reset();
      }
    },
    leave() {
      leaveFor();
      labSession.reset();
    },
  };
}
