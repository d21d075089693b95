import { BackHandler } from 'react-native';

/** Answers the system's back button or gesture in place of the navigator, until the returned function is called. */
export function answerBack(answer: () => void): () => void {
  const watch = BackHandler.addEventListener('hardwareBackPress', () => {
    answer();
    return true;
  });
  return () => watch.remove();
}
