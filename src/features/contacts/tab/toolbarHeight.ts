/** Of the search field above the list, and so of the band in which "Home" is centred. */
export const toolbarHeight = (fontScale: number): number => Math.max(56, 24 * fontScale + 32);
