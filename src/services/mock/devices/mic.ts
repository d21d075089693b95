import type { MicPermission, MicService } from '@/sound/device.types';

/** A microphone that the learner allows, or refuses, as soon as the app asks. */
export function createMockMic(answer: MicPermission = 'granted'): MicService {
  let permission: MicPermission = 'undetermined';
  return {
    status: async () => permission,
    async request() {
      permission = answer;
      return permission;
    },
  };
}
