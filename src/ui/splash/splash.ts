import { useEffect } from 'react';
import { hideSplash, keepSplash } from '@/platform/splash';
import { accessibilityKnown } from '../theme';
import { createSplashHolds } from './splashHolds';

const { holdSplash, releaseSplash, joinSplashHold } = createSplashHolds(
  { keep: keepSplash, hide: hideSplash },
  accessibilityKnown,
);

export { holdSplash, releaseSplash };

/** While this is shown the splash screen stays up, if it still is. */
export function SplashHold() {
  useEffect(joinSplashHold, []);
  return null;
}
