import type * as Phone from './returnAddress';

// A browser can't return to the app's scheme.
export const returnTarget: typeof Phone.returnTarget = 'web';

export const returnAddress: typeof Phone.returnAddress = (path) => `${location.origin}${path}`;
