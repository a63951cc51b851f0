import type { TypeStyleName } from '@/ui';

/** What each kind of text in a call's details is set in. */
export const sheetType = {
  heading: 'titleMedium',
  strong: 'titleSmall',
  body: 'bodyLarge',
  text: 'bodyMedium',
  action: 'labelLarge',
} as const satisfies Record<string, TypeStyleName>;
