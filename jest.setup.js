// The store's native half isn't there in Node; it then keeps its values in memory.
jest.mock('react-native-nitro-modules', () => ({ NitroModules: {} }));
