/*
 * Offers Google as the only provider, where the build has a web client id and the platform
 * supports it. getIdToken checks the provider and that id before it asks; the iOS id is passed on
 * unchecked.
 */
import type { AppConfig } from '@/core/app-config';
import { googleSignIn } from '@/platform/google-sign-in';
import type { SocialCredentials } from './auth.types';

export function createSocialCredentials(settings: AppConfig): SocialCredentials {
  const { googleWebClientId: web, googleIosClientId: ios } = settings;
  return {
    available: () => (web && googleSignIn.isAvailable ? ['google'] : []),
    async getIdToken(provider) {
      if (provider !== 'google') throw new Error(`no sign-in with ${provider}`);
      if (!web) throw new Error('google client id not configured');
      return googleSignIn.askForIdToken({ web, ios });
    },
  };
}
