/*
 * Gives each kind of text in the setup steps one type style, checked against the known style
 * names.
 */
import type { TypeStyleName } from '@/ui';

export const setupType = {
  body: 'bodyLarge',
  detail: 'bodyMedium',
  caption: 'labelMedium',
  action: 'labelLarge',
  cardTitle: 'titleMedium',
  fact: 'bodyMedium',
  question: 'titleSmall',
  lineNumber: 'headlineSmall',
} as const satisfies Record<string, TypeStyleName>;
