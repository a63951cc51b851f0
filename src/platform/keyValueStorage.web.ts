import { browserStorage } from './browserStorage';

export type { KeyValueStorage } from './keyValueStorage';

export const keyValueStorage = browserStorage('kv:');
