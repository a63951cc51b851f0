/* global jest, require */
// What every phone has and no test does.
require('react-native-gesture-handler/jestSetup');
jest.mock('expo-haptics');
jest.mock('expo-audio', () => ({}));
jest.mock('@/platform/serviceAddress', () => ({
  serviceAddress: 'https://service.test/vizez-api',
}));
jest.mock('expo-intent-launcher', () => ({}));
jest.mock('expo-network', () => ({
  getNetworkStateAsync: async () => ({}),
  addNetworkStateListener: () => ({ remove() {} }),
}));
jest.mock('react-native-keyboard-controller', () => {
  const keyboard = require('react-native-keyboard-controller/jest');
  // The package's own stand-in lacks this switch.
  keyboard.useKeyboardContext().setEnabled = () => {};
  return keyboard;
});
