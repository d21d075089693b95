import type * as GoogleModule from '@react-native-google-signin/google-signin';
import type { GoogleClientIds, GoogleSignIn } from './google-sign-in.types';

let isConfigured = false;

function configuredProvider(clientIds: GoogleClientIds) {
  // Loaded on first use: few starts of the app need it.
  const { GoogleSignin }: typeof GoogleModule = require('@react-native-google-signin/google-signin');
  if (!isConfigured) {
    GoogleSignin.configure({ webClientId: clientIds.web, ...(clientIds.ios && { iosClientId: clientIds.ios }) });
  }
  isConfigured = true;
  return GoogleSignin;
}

export const googleSignIn: GoogleSignIn = {
  isAvailable: true,
  async askForIdToken(clientIds) {
    const provider = configuredProvider(clientIds);
    await provider.hasPlayServices({ showPlayServicesUpdateDialog: true });
    // Google would pick the last account by itself, and on a shared phone that can be another learner's.
    await provider.signOut();
    const answer = await provider.signIn();
    if (answer.type !== 'success') return null;
    if (!answer.data.idToken) throw new Error('google returned no id token');
    return answer.data.idToken;
  },
};
