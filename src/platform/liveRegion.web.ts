import type * as Phone from './liveRegion';

const nothing = {};

/** A browser takes it from `aria-live` and the role. */
export const liveRegion: typeof Phone.liveRegion = () => nothing;
