// A browser's drawing takes no other name for it, and complains of them.
export const unspoken = { 'aria-hidden': true } as const;
