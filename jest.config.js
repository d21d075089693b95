// West of Greenwich, where midnight UTC is still the day before: date mistakes show.
process.env.TZ = 'America/New_York';

const shared = {
  setupFiles: ['<rootDir>/jest.setup.js'],
  moduleNameMapper: { '^@/(.*)$': '<rootDir>/src/$1' },
  transformIgnorePatterns: [
    'node_modules/(?!((jest-)?react-native|@react-native(-community)?|expo(nent)?|@expo(nent)?/.*|@expo-google-fonts/.*|react-navigation|@react-navigation/.*|nitro-core|standard-navigation|react-native-.*))',
  ],
};

/** With the React compiler, as in the builds: it decides anew what a remembered function depends on. */
const compiledFor = (platform) => ({
  '\\.[jt]sx?$': ['babel-jest', { caller: { name: 'metro', bundler: 'jest', platform, supportsReactCompiler: true } }],
});

const ANDROID = '<rootDir>/src/**/*.android.test.tsx';

module.exports = {
  // The first test of a file also loads its screens. On a busy machine that has yet to compile them it takes minutes.
  testTimeout: 600_000,
  projects: [
    {
      ...shared,
      preset: 'jest-expo',
      transform: compiledFor('ios'),
      testMatch: ['<rootDir>/src/**/*.test.{ts,tsx}', '!**/*.android.test.tsx'],
    },
    {
      ...shared,
      preset: 'jest-expo/android',
      transform: compiledFor('android'),
      displayName: 'android',
      testMatch: [ANDROID],
    },
  ],
};
