// The few Expo packages that state and actions load, as far as plain Node can do their work.
import { createHash } from 'node:crypto';
import { useEffect, type EffectCallback } from 'react';
import { knownNames } from './knownNames';

// expo
export const requireOptionalNativeModule = () => null;

// expo-constants
// oxlint-disable-next-line import/no-default-export -- as the package has it
export default { expoConfig: { extra: {} } };

// expo-crypto
export { randomUUID } from 'node:crypto';
export const CryptoDigestAlgorithm = { SHA256: 'sha256' };
export const digestStringAsync = async (algorithm: string, text: string) =>
  createHash(algorithm).update(text).digest('hex');

// expo-device
export const isDevice = false;

// expo-linking
export const createURL = (path: string, { scheme }: { scheme: string }) => `${scheme}:/${path}`;

// expo-router: a test reads where the app went from these calls.
export const router = {
  push: jest.fn(),
  navigate: jest.fn(),
  replace: jest.fn(),
  back: jest.fn(),
  canGoBack: jest.fn(() => true),
};
const navigationContainer = { isReady: () => true, addListener: () => () => {} };
export const useNavigationContainerRef = () => navigationContainer;
export const usePathname = jest.fn(() => '/inbox');
export const useIsFocused = () => true;
export const useFocusEffect = (effect: EffectCallback) => useEffect(effect, [effect]);

// expo-web-browser: a test says what the person brings back from the page that opened.
export const openAuthSessionAsync = jest.fn();

// react-native-safe-area-context
export const initialWindowMetrics = null;

module.exports = knownNames('an Expo package', module.exports);
