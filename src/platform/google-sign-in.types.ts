export type GoogleClientIds = { web: string; ios: string | null };

export type GoogleSignIn = {
  isAvailable: boolean;
  /** Has the learner choose an account. Null when they close the dialog; fails when Google can't be asked. */
  askForIdToken: (clientIds: GoogleClientIds) => Promise<string | null>;
};
