import { useSyncExternalStore } from 'react';
import { isAudioPlaying, subscribeAudioPlaying } from '@/sound/guide-gate';

/** Whether one of the screens' sounds plays, or waits for its turn. The guide voice isn't among them. */
export const useAudioPlaying = () => useSyncExternalStore(subscribeAudioPlaying, isAudioPlaying, isAudioPlaying);
