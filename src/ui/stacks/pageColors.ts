import type { ColorRole, DesignTokens } from '../theme';

/** What a screen may sit on: a colour role, or the page of a sheet. */
export type PageColor = ColorRole | 'sheet' | 'contentSheet';

export function pageColor({ hex }: DesignTokens, page: PageColor): string {
  return hex[page === 'sheet' || page === 'contentSheet' ? 'cellSecondary' : page];
}

/** A header bar that sets itself off from the page once the page has moved beneath it. */
export function scrolledBarStyle(
  tokens: DesignTokens,
  page: PageColor,
  scrolled: boolean,
): { backgroundColor: string } {
  if (!scrolled) return { backgroundColor: pageColor(tokens, page) };
  const { surfaceContainer, surfaceContainerHigh } = tokens.material;
  const high = page === 'groupedBackground' && tokens.scheme === 'light';
  return { backgroundColor: high ? surfaceContainerHigh : surfaceContainer };
}
