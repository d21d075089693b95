// A worker with nothing left to do would take its heap apart, for so long that Jest calls it hung. One that a timer or
// a socket keeps alive never gets here, and is still reported.
if (process.send) process.once('beforeExit', () => process.exit());

module.exports = require('@react-native/jest-preset/jest/react-native-env');
