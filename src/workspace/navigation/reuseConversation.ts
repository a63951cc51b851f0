/** What is read of the router's navigation state. */
export type NavigatorState = {
  type?: string;
  index?: number;
  stale?: boolean;
  routes: readonly NavigatorRoute[];
};

export type NavigatorRoute = {
  name: string;
  params?: object;
  state?: NavigatorState;
};

export type ConversationRequest = { number: string; lineId?: string; callId?: string };

type Search<Found> = { kind: 'reused'; found: Found } | { kind: 'covered' } | { kind: 'absent' };

export type ConversationReuse =
  | { kind: 'reused'; state: NavigatorState }
  | { kind: 'covered' }
  | { kind: 'absent' };

/**
 * Looks for an open screen of a conversation that can be brought back instead of opening a second
 * one. Sheets with call details above it are given up; any other screen above it is left alone.
 */
export function reuseConversation(
  state: NavigatorState,
  request: ConversationRequest,
): ConversationReuse {
  const isStack = state.type === 'stack';
  const focused = state.index ?? state.routes.length - 1;
  let covered = false;
  for (let index = focused; index >= (isStack ? 0 : focused); index -= 1) {
    const route = state.routes[index];
    if (!route) continue;
    const search = searchRoute(route, request);
    if (search.kind === 'covered') return search;
    if (search.kind === 'reused') {
      if (covered) return { kind: 'covered' };
      const routes = isStack ? state.routes.slice(0, index + 1) : [...state.routes];
      routes[index] = search.found;
      return { kind: 'reused', state: { ...state, routes, index } };
    }
    covered ||= !isScreen(route, 'call-details/[id]');
  }
  return { kind: 'absent' };
}

function searchRoute(route: NavigatorRoute, request: ConversationRequest): Search<NavigatorRoute> {
  if (isScreen(route, 'conversation/[number]') && shows(route, request)) {
    return { kind: 'reused', found: { ...route, params: paramsFor(route, request) } };
  }
  if (route.state?.stale !== false) return { kind: 'absent' };
  const nested = reuseConversation(route.state, request);
  return nested.kind === 'reused'
    ? { kind: 'reused', found: { ...route, state: nested.state } }
    : nested;
}

function shows({ params }: NavigatorRoute, { number, lineId }: ConversationRequest): boolean {
  const shown = (params ?? {}) as Partial<ConversationRequest>;
  return shown.number === number && (!lineId || shown.lineId === lineId);
}

/** The call is the request's alone: without one, the conversation isn't to be read from any. */
function paramsFor({ params }: NavigatorRoute, { number, lineId, callId }: ConversationRequest) {
  const { callId: _, ...kept } = (params ?? {}) as Partial<ConversationRequest>;
  return { ...kept, number, ...(lineId && { lineId }), ...(callId && { callId }) };
}

const isScreen = ({ name }: NavigatorRoute, screen: string) => `/${name}`.endsWith(`/${screen}`);
