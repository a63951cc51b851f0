import type * as Phone from './readingTime';

export const readingTime: typeof Phone.readingTime = async (ms) => ms;
