import { useSyncExternalStore } from 'react';
import type * as Phone from './display';
import { simulatedDisplay } from './simulated/display';

export const readWindow: typeof Phone.readWindow = () => simulatedDisplay.get();

export const subscribeWindow: typeof Phone.subscribeWindow = simulatedDisplay.subscribe;

export const useSystemScheme: typeof Phone.useSystemScheme = () =>
  useSyncExternalStore(simulatedDisplay.subscribe, () => simulatedDisplay.get().scheme);

export const readAccessibility: typeof Phone.readAccessibility = async (setting) =>
  simulatedDisplay.get()[setting];

export const subscribeAccessibility: typeof Phone.subscribeAccessibility = (setting, listener) => {
  let known = simulatedDisplay.get()[setting];
  return simulatedDisplay.subscribe(() => {
    const now = simulatedDisplay.get()[setting];
    if (now === known) return;
    known = now;
    listener(now);
  });
};

/**
 * A browser neither enlarges text with the font scale nor falls back to its system face by itself
 * while a named one is missing.
 */
export const platformTextStyle: typeof Phone.platformTextStyle = (style, fontScale) => {
  const { fontFamily, fontSize, lineHeight, letterSpacing } = style;
  if (fontScale === 1 && !fontFamily) return style;
  const scaled = { ...style };
  if (fontFamily) scaled.fontFamily = inBrowser(fontFamily);
  if (fontSize) scaled.fontSize = fontSize * fontScale;
  if (lineHeight) scaled.lineHeight = lineHeight * fontScale;
  if (letterSpacing) scaled.letterSpacing = letterSpacing * fontScale;
  return scaled;
};

/** The phone's name of its own face is a browser's name for any plain one. */
const inBrowser = (face: string) => (face === 'sans-serif' ? 'System' : `${face}, System`);
