import { useNavigationContainerRef } from 'expo-router';
import { useEffect } from 'react';

/**
 * For the entry that the page was loaded on, the router notes only what it read from the address, without the keys of
 * the screens: the browser's Back to it would mount the whole app anew. Setting the state once has it noted in full.
 */
export function useCompleteFirstEntry() {
  const navigation = useNavigationContainerRef();
  useEffect(() => {
    // After the effects of the navigators around the caller.
    const timer = setTimeout(() => navigation.isReady() && navigation.resetRoot(navigation.getRootState()));
    return () => clearTimeout(timer);
  }, [navigation]);
}
