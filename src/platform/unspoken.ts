/** For a drawing that shows what its control says already: no screen reader stops at it. */
export const unspoken = {
  accessible: false,
  'aria-hidden': true,
  importantForAccessibility: 'no-hide-descendants',
} as const;
