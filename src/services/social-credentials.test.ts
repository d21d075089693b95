import { readConfig } from '@/core/app-config';
import { createSocialCredentials } from './social-credentials';

/**
 * Never emptied, and the first test compares the whole list, so no test that signs in may run
 * before it.
 */
const mockCalls: unknown[] = [];
let mockAnswer: object;

jest.mock('@react-native-google-signin/google-signin', () => ({
  GoogleSignin: {
    configure: (ids: object) => mockCalls.push(ids),
    hasPlayServices: async () => mockCalls.push('play services'),
    signOut: async () => mockCalls.push('sign out'),
    signIn: async () => {
      mockCalls.push('sign in');
      return mockAnswer;
    },
  },
}));

it('asks every time which Google account it shall be', async () => {
  const social = createSocialCredentials(readConfig({ googleWebClientId: 'web-1' }));
  expect(social.available()).toEqual(['google']);
  mockAnswer = { type: 'success', data: { idToken: 'id-1' } };
  await expect(social.getIdToken('google')).resolves.toBe('id-1');
  mockAnswer = { type: 'cancelled', data: null };
  await expect(social.getIdToken('google')).resolves.toBeNull();
  // A success without a token is an error, unlike a cancelled dialog, which gives null.
  mockAnswer = { type: 'success', data: { idToken: null } };
  await expect(social.getIdToken('google')).rejects.toThrow('no id token');
  const dialog = ['play services', 'sign out', 'sign in'];
  // Configured once for three requests, but signed out before each sign-in.
  expect(mockCalls).toEqual([{ webClientId: 'web-1' }, ...dialog, ...dialog, ...dialog]);
});

it('offers nothing in a build without a Google client', async () => {
  const social = createSocialCredentials(readConfig({}));
  expect(social.available()).toEqual([]);
  await expect(social.getIdToken('google')).rejects.toThrow('not configured');
});
