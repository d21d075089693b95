import { useNavigation } from 'expo-router';
import { useState } from 'react';
import { currentSession } from '../session-end';

/** Tells whether the learner still sees this screen, in the same session: a late answer must change nothing else. */
export function useStillHere(): () => boolean {
  const navigation = useNavigation();
  const [session] = useState(currentSession);
  return () => session === currentSession() && navigation.isFocused();
}
