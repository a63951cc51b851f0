import type { NavigatorRoute, NavigatorState } from './reuseConversation';

/** The open screens without those in front that are to go. The first of a stack always stays. */
export function withoutPages(
  state: NavigatorState,
  goes: (route: NavigatorRoute) => boolean,
): NavigatorState {
  const focused = state.index ?? state.routes.length - 1;
  let index = focused;
  while (state.type === 'stack' && index > 0 && goes(state.routes[index]!)) index -= 1;
  const front = state.routes[index];
  const nested = front?.state?.stale === false ? withoutPages(front.state, goes) : front?.state;
  if (!front || (index === focused && nested === front.state)) return state;
  const routes = state.type === 'stack' ? state.routes.slice(0, index + 1) : [...state.routes];
  routes[index] = { ...front, state: nested };
  return { ...state, routes, index };
}
