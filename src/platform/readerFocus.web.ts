import type * as Phone from './readerFocus';

/** A browser's screen reader follows the keyboard's focus. */
export const moveReaderFocus: typeof Phone.moveReaderFocus = (view) => {
  const element = view as unknown as HTMLElement;
  if (element.tabIndex < 0) element.tabIndex = -1;
  element.focus({ preventScroll: true });
};
