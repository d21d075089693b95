// Journeys play and record in real time, which a busy machine can spoil. The first failure is still printed.
jest.retryTimes(1, { logErrorsBeforeRetry: true });
