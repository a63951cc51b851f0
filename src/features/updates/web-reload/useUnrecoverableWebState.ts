// For a web build with a service worker. The app on a phone never asks any of this.

import { useEffect } from 'react';
import { registerUnrecoverableWebState } from './reloadGuard';

/** Says, while `active`, that a reload would lose something for good. */
export function useUnrecoverableWebState(active: boolean, reason: string): void {
  useEffect(() => (active ? registerUnrecoverableWebState(reason) : undefined), [active, reason]);
}
