// What the browser twins of the platform layer need of a browser, in memory.
import 'fake-indexeddb/auto';
import { memoryStorage } from '@/platform/browserStorage.fixture';
import { demoCertificate } from '@/platform/simulated/installation';

process.env.EXPO_PUBLIC_VIZEZ_ANDROID_CERTIFICATE = demoCertificate;

const page = new EventTarget();

Object.assign(globalThis, {
  localStorage: memoryStorage(),
  location: new URL('http://127.0.0.1/'),
  addEventListener: page.addEventListener.bind(page),
  removeEventListener: page.removeEventListener.bind(page),
  dispatchEvent: page.dispatchEvent.bind(page),
  __DEV__: false,
});
