module.exports = {
  rootDir: '..',
  testEnvironment: 'node',
  globalSetup: '<rootDir>/e2e/harness/find-browser.ts',
  setupFilesAfterEnv: ['<rootDir>/e2e/harness/second-try.ts'],
  testMatch: ['<rootDir>/e2e/**/*.journey.ts'],
  transform: { '\\.[jt]s$': ['babel-jest', { presets: ['babel-preset-expo'] }] },
  moduleNameMapper: { '^@/(.*)$': '<rootDir>/src/$1' },
  testTimeout: 90_000,
  // Every journey has a browser of its own, which plays its sounds in real time.
  maxWorkers: 4,
};
