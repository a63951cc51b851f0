import type { ImperativeRouter } from 'expo-router';
import { callReturnPreservesForm, type NavigatorRoute, type NavigatorState } from '@/workspace';

type Router = Pick<ImperativeRouter, 'dismiss' | 'dismissTo' | 'navigate'>;

/**
 * Leaves Home alone open, so that Back leads out of the app. Beneath a form all stays. The pages go
 * by the router, as its queue may still hold the way back of the sheet that asks for this.
 */
export function showHome(router: Router, root: NavigatorState | undefined): void {
  // The router has all pages in a route of its own.
  const pages = [...(root?.routes[0]?.state?.routes ?? [])];
  if (pages.at(-1)?.name === 'assistant-call') pages.pop();
  if (pages.some(({ name }) => callReturnPreservesForm(name))) return router.navigate('/inbox');
  for (const page of pages.toReversed()) {
    const within = stackedIn(page) - 1;
    if (within > 0) router.dismiss(within);
    if (page !== pages[0]) router.dismiss();
  }
  // A link may have opened a page with no section beneath, which Home then takes the place of.
  if (pages[0]?.name === '(tabs)') router.navigate('/inbox');
  else router.dismissTo('/inbox');
}

/** How many pages stand on one another within one of the root's. */
function stackedIn({ state }: NavigatorRoute): number {
  if (!state || state.type === 'stack') return state?.routes.length ?? 1;
  return stackedIn(state.routes[state.index ?? 0]!);
}
