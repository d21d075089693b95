// The store's native half isn't there in Node; it then keeps its values in memory.
jest.mock('react-native-nitro-modules', () => ({ NitroModules: {} }));

// The speech model never arrives, so screens listen by loudness. The tests of listening bring their own.
jest.mock('@/platform/audio/vad-runner', () => ({ vadRunner: () => null, vadModel: () => new Promise(() => {}) }));

// What the app logs of a failure that a test causes on purpose is no news.
const { warn } = console;
console.warn = (...texts) => {
  if (!String(texts[0]).startsWith('[voralin]')) warn(...texts);
};
