import { browserStorage } from '@/platform/browserStorage';
import { memoryStorage } from '@/platform/browserStorage.fixture';
import { trackWrites } from './workspaceCacheStore';

/** A key-value store of a test's own. */
export const createMemoryStore = () => trackWrites(browserStorage('', memoryStorage()));

/** Lets everything run that waits for no timer. */
export const settle = () => new Promise((resolve) => setImmediate(resolve));
