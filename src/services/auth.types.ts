import type { OnboardingAnswers } from './http/account/auth.records';

export type SocialProvider = 'google' | 'apple';

export type SignedIn = {
  ok: true;
  account: { id: string; email: string };
  /** Not yet kept: that is for whoever takes the sign-in. Null on sample data. */
  token: string | null;
  /** The account has finished its onboarding. */
  onboarded: boolean;
  /** What an unfinished onboarding was told so far. */
  onboarding?: OnboardingAnswers;
};

export type SignInFailure =
  | {
      ok: false;
      /** "network": no answer came. "failed": one that tells the learner nothing. */
      reason: 'invalid' | 'expired' | 'rate_limited' | 'unavailable' | 'cancelled' | 'rejected' | 'network' | 'failed';
    }
  /** `until` is the gateway's time, or null when it named none. */
  | { ok: false; reason: 'suspended'; until: string | null };

export type SignInResult = SignedIn | SignInFailure;

export type AuthService = {
  socialProviders: () => Promise<readonly SocialProvider[]>;
  /** A provider whose sign-in should go on by itself at the start. */
  pendingSocial?: () => SocialProvider | null;
  /** Never fails. */
  signInWith: (provider: SocialProvider) => Promise<SignInResult>;
  /** The address to which the last code went; empty for none. */
  pendingEmail: () => string;
  requestCode: (email: string) => Promise<void>;
  /** Signs in with the code that was sent to an address, the pending one unless told. Never fails. */
  verifyCode: (code: string, email?: string) => Promise<SignInResult>;
};

/** Where identity tokens of other accounts come from. */
export type SocialCredentials = {
  available: () => readonly SocialProvider[];
  /** Null when the learner closed the provider's dialog; fails when the provider can't be used. */
  getIdToken: (provider: SocialProvider) => Promise<string | null>;
};
