/*
 * Offers the list's actions to the native search field's menu and carries a chosen action back to
 * the caller. One effect listens for choices while the menu is in use, and another sends the menu
 * and scroll state whenever either changes. Nothing waits for the sending, and a failed call is
 * swallowed.
 */
import { useEffect, useEffectEvent } from 'react';
import { isPlainObject } from '@/domain';
import { nativeModule } from '@/platform/nativeModules';
import type { ListAction } from '../../list/listWording';

type FallbackState = { menu: readonly ListAction[]; scrolled: boolean };

type MenuModule = {
  fallbackStateVersion: unknown;
  setFallbackState(state: FallbackState | null): Promise<unknown>;
  addListener(event: 'onFallbackAction', listener: (event: unknown) => void): { remove(): void };
};

function menuModule(): MenuModule | undefined {
  const found = nativeModule<MenuModule>('VizezContactsInput');
  // The type argument is just a claim about native code, so the version and both methods are
  // tested before the module is handed out.
  const hasMenu =
    found?.fallbackStateVersion === 1 &&
    typeof found.setFallbackState === 'function' &&
    typeof found.addListener === 'function';
  return hasMenu ? found : undefined;
}

export const fallbackMenuAvailable = (): boolean => menuModule() !== undefined;

async function tell(state: FallbackState | null): Promise<void> {
  try {
    await menuModule()?.setFallbackState(state);
  } catch {
    // The list works without its menu.
  }
}

/** Lends the actions of the app's own list to the menu of the native search field above it. */
export function useFallbackInput(
  enabled: boolean,
  menu: readonly ListAction[],
  scrolled: boolean,
  onAction: (action: ListAction['id']) => void,
): void {
  const active = enabled && fallbackMenuAvailable();
  // An effect event sees the latest onAction, so a new callback does not make the listener
  // resubscribe.
  const hear = useEffectEvent((event: unknown) => {
    const action = isPlainObject(event) && event.action;
    if (action === 'import' || action === 'duplicates') onAction(action);
  });
  useEffect(() => {
    if (!active) return undefined;
    const listening = menuModule()?.addListener('onFallbackAction', (event) => hear(event));
    // Null withdraws the state when the menu goes out of use; a mere change of menu skips this and
    // overwrites the state instead.
    return () => {
      listening?.remove();
      void tell(null);
    };
  }, [active]);
  useEffect(() => {
    if (active) void tell({ menu, scrolled });
  }, [active, menu, scrolled]);
}
