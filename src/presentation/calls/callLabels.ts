import { callChannelLabel, formatVizezNumber, type LiveCallRecord } from '@/domain';

/** A call that came through another network can't be returned there. */
export function vizezCallbackLabel(call: Pick<LiveCallRecord, 'channel'>): string {
  return callChannelLabel(call) ? 'Call by phone' : 'Call back';
}

export function callNumberRedirectLabel({
  numberRedirect,
}: Pick<LiveCallRecord, 'numberRedirect'>): string | undefined {
  if (!numberRedirect) return undefined;
  const { from } = numberRedirect;
  return from ? `Forwarded from ${formatVizezNumber(from)}` : 'Forwarded call';
}
