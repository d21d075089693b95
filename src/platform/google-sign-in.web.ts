import type { GoogleSignIn } from './google-sign-in.types';

/** The provider's module serves phones only; in a browser learners sign in by e-mail. */
export const googleSignIn: GoogleSignIn = {
  isAvailable: false,
  askForIdToken: async () => {
    throw new Error('no google sign-in in a browser');
  },
};
