import type { NavigatorRoute, NavigatorState } from './reuseConversation';

type Goes = (route: NavigatorRoute) => boolean;

/** The open screens without those in front that are to go. The first of a stack always stays. */
export function withoutPages(state: NavigatorState, goes: Goes): NavigatorState {
  const focused = focusedIndex(state);
  let index = focused;
  while (state.type === 'stack' && index > 0 && goesWhole(state.routes[index]!, goes)) index -= 1;
  const front = state.routes[index];
  const nested = front?.state?.stale === false ? withoutPages(front.state, goes) : front?.state;
  if (!front || (index === focused && nested === front.state)) return state;
  const routes = state.type === 'stack' ? state.routes.slice(0, index + 1) : [...state.routes];
  routes[index] = { ...front, state: nested };
  return { ...state, routes, index };
}

/** Sections that were opened over another page for a conversation alone go along with it. */
function goesWhole(route: NavigatorRoute, goes: Goes): boolean {
  const { state } = route;
  if (goes(route)) return true;
  if (state?.stale !== false) return false;
  const focused = focusedIndex(state);
  const shown = state.routes.slice(state.type === 'stack' ? 0 : focused, focused + 1);
  return shown.every((page) => goesWhole(page, goes));
}

const focusedIndex = ({ index, routes }: NavigatorState) => index ?? routes.length - 1;
