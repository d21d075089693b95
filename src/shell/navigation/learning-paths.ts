import { usePathname } from 'expo-router';
import { useEffect } from 'react';
import { keepAwake } from '@/platform/display/keep-awake';

const PREFIXES = [
  '/lab/',
  '/listening/',
  '/vocab/',
  '/conversation/',
  '/scenarios/',
  '/exam/',
  '/assessment/retake',
  '/placement',
];

const isLearningPath = (path: string) => PREFIXES.some((prefix) => path.startsWith(prefix));

/** The screen stays on while the learner listens and speaks, when no finger touches it. */
export function useKeepAwakeWhileLearning() {
  const isLearning = isLearningPath(usePathname());
  useEffect(() => (isLearning ? keepAwake('learning') : undefined), [isLearning]);
}
