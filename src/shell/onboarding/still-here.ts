import { useNavigation } from 'expo-router';

/** Tells whether the screen is the one that the learner sees: an answer for a screen they left must change nothing. */
export function useStillHere(): () => boolean {
  const navigation = useNavigation();
  return () => navigation.isFocused();
}
