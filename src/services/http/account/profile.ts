import { clearToken, getToken } from '../../token-store';
import type { HttpContext } from '../transport/client.types';
import { meResponse, type Profile, type WeeklyGoal, weeklyGoalResponse } from './profile.records';

type ProfileSettings = {
  goal: string;
  reminder: boolean;
  newsEmails: boolean;
  uiLocale: string;
  l1: string;
};

export type ProfileService = {
  get: () => Promise<Profile>;
  /** Changes only the settings that are given. */
  updateSettings: (settings: Partial<ProfileSettings>) => Promise<void>;
  weeklyGoal: () => Promise<WeeklyGoal>;
  /** Null for no goal. */
  setWeeklyGoal: (minutes: number | null) => Promise<WeeklyGoal>;
  completeOnboarding: () => Promise<void>;
  /** Never fails: the phone forgets the account whatever the gateway says. */
  signOut: () => Promise<void>;
  deleteAccount: () => Promise<void>;
};

/** What the gateway calls each of them. */
const SETTING_NAMES: { readonly [Name in keyof ProfileSettings]: string } = {
  goal: 'goal',
  reminder: 'reminder',
  newsEmails: 'marketing_emails',
  uiLocale: 'ui_locale',
  l1: 'l1',
};

function settingsBody(settings: Partial<ProfileSettings>): object {
  const names = Object.keys(settings) as (keyof ProfileSettings)[];
  return Object.fromEntries(names.map((name) => [SETTING_NAMES[name], settings[name]]));
}

/** Ends the session that asked for it; a learner who has signed in meanwhile stays signed in. */
function endSession(token: string | null | undefined) {
  if (token === undefined || getToken() === token) clearToken();
}

export function createHttpProfile({ api }: HttpContext): ProfileService {
  return {
    get: () => api.get('/v1/me', meResponse),
    updateSettings: (settings) => api.patch('/v1/me/settings', settingsBody(settings), null),
    weeklyGoal: () => api.get('/v1/me/weekly-goal', weeklyGoalResponse),
    setWeeklyGoal: (minutes) => api.put('/v1/me/weekly-goal', { minutes }, weeklyGoalResponse),
    completeOnboarding: () => api.post('/v1/me/onboarding/complete', {}, null),
    signOut: async () => {
      const token = getToken();
      await api.post('/v1/auth/logout', {}, null).catch(() => undefined);
      endSession(token);
    },
    deleteAccount: async () => {
      const token = getToken();
      await api.delete('/v1/me', null);
      endSession(token);
    },
  };
}
