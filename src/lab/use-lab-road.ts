import { useRouter } from 'expo-router';
import { type LabPosition, type LabSessionState, labSession } from './lab-session';

/** The ways between the screens of the lab. The record screen stays on the stack beneath all others. */
export function useLabRoad() {
  const router = useRouter();

  function leaveFor(next?: '/listening/dictation') {
    if (router.canDismiss()) {
      router.dismissAll();
      if (next) router.navigate(next);
    } else {
      router.replace(next ?? '/');
    }
  }

  return {
    toRecord: () => router.dismissTo('/lab/record'),
    /** To the microphone, for another try at the sentence of a result: one of the lab, or the learner's own. */
    readAgain({ result, sentenceId }: LabSessionState) {
      router.dismissTo(result !== null && sentenceId === null ? '/lab/own-sentence' : '/lab/record');
      labSession.set({ result: null });
    },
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
