/*
 * Turns a call request into what the screen draws for it: a list of buttons, a footnote and
 * whether a reply can be given. Everything is derived from the arguments, with no state kept
 * between calls, and a press goes back out through `press` with the name of its action.
 */
import { type LiveCallRecord, requestFootnoteWording } from '@/domain';
import type { CallRequest, RequestAction } from '@/presentation';

export type RequestAnswer = RequestAction['action'];

export type RequestButton = RequestAction & { label: string; selected: boolean; onPress(): void };

const labels: Record<RequestAnswer, string> = {
  'not-now': 'Not now',
  listen: 'Listen',
  reply: 'Reply',
  join: 'Join',
};

export function requestButtons(
  request: CallRequest | undefined,
  { listening, replyOpen, busy }: { listening: boolean; replyOpen: boolean; busy: boolean },
  press: (action: RequestAnswer) => void,
): RequestButton[] {
  if (!request) return [];
  // While `busy` holds no button is enabled, whatever the request says: an enabled "join" comes
  // out disabled during a running "listen".
  return request.actions.map(({ action, enabled, ...why }) => ({
    action,
    label: action === 'join' && request.joining ? 'Joining…' : labels[action],
    enabled: enabled && !busy,
    selected: (action === 'listen' && listening) || (action === 'reply' && replyOpen),
    ...why,
    onPress: () => press(action),
  }));
}

export function requestFootnote({
  listening,
  direction,
  handled,
}: {
  listening: boolean;
  direction: LiveCallRecord['direction'];
  handled: boolean;
}): string {
  return requestFootnoteWording(listening, direction, handled);
}

export function replyAvailable(request: CallRequest | undefined): boolean {
  // No request counts as no reply, as does a reply action that is there but disabled.
  return request?.actions.some(({ action, enabled }) => action === 'reply' && enabled) ?? false;
}
