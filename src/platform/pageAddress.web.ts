/*
 * Reads and replaces the browser's address, handing the current history state back so that
 * replacing doesn't lose it.
 */
import type * as Phone from './pageAddress';

export const pageAddress: typeof Phone.pageAddress = () => location.href;

export const replacePageAddress: typeof Phone.replacePageAddress = (address) =>
  history.replaceState(history.state, '', address);
