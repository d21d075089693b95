import { useRouter } from 'expo-router';
import { type LabPosition, labSession } from './lab-session';

/** The ways between the screens of the lab. The record screen stays on the stack beneath all others. */
export function useLabRoad() {
  const router = useRouter();

  function leaveFor(next?: '/listening/dictation') {
    if (router.canDismiss()) {
      router.dismissAll();
      if (next) router.push(next);
    } else {
      router.replace(next ?? '/');
    }
  }

  return {
    toRecord: () => router.dismissTo('/lab/record'),
    /** To the next sentence, or on to dictation after the last one. */
    nextSentence({ index, total }: LabPosition) {
      if (index + 1 < total) router.dismissTo('/lab/record');
      else leaveFor('/listening/dictation');
      if (!labSession.advance(index, total)) labSession.reset();
    },
    leave() {
      leaveFor();
      labSession.reset();
    },
  };
}
