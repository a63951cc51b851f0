/* global jest, require */
// What every phone has and no test does.
require('react-native-gesture-handler/jestSetup');
jest.mock('expo-haptics');
jest.mock('expo-audio', () => ({}));
jest.mock('@/platform/serviceAddress', () => ({
  serviceAddress: 'https://service.test/vizez-api',
}));
