// West of Greenwich, where midnight UTC is still the day before: date mistakes show.
process.env.TZ = 'America/New_York';

module.exports = {
  preset: 'jest-expo',
  // The first test of a file also loads its screens, which takes a while on a busy machine.
  testTimeout: 20_000,
  setupFiles: ['<rootDir>/jest.setup.js'],
  testMatch: ['<rootDir>/src/**/*.test.{ts,tsx}'],
  moduleNameMapper: { '^@/(.*)$': '<rootDir>/src/$1' },
  transformIgnorePatterns: [
    'node_modules/(?!((jest-)?react-native|@react-native(-community)?|expo(nent)?|@expo(nent)?/.*|@expo-google-fonts/.*|react-navigation|@react-navigation/.*|nitro-core|standard-navigation|react-native-.*))',
  ],
};
