let kept = { callId: '', text: '' };

/** What was being written to the assistant on a call when its screen was left, as by minimizing it. */
export const halfWrittenReply = (callId: string) => (kept.callId === callId ? kept.text : '');

export function keepHalfWrittenReply(callId: string, text: string): void {
  kept = { callId, text };
}
