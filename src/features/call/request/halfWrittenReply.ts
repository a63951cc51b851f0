import { createStore, patchStore, useStore } from '@/state';

const nothing = { callId: '', text: '', passing: false };

const store = createStore(nothing);

const ofCall = (callId: string) => (kept: typeof nothing) =>
  kept.callId === callId ? kept : nothing;

/** What was being written to the assistant on a call when its screen was left, as by minimizing it. */
export const halfWrittenReply = (callId: string) => ofCall(callId)(store.get()).text;

/** Every field for a call shows the same, also one that was opened while its words are passed on. */
export const useHalfWrittenReply = (callId: string) => useStore(store, ofCall(callId));

export function keepHalfWrittenReply(callId: string, text: string): void {
  store.set({ callId, text, passing: false });
}

/** The words stay in the field, which can't be used until `pass` tells whether they got there. */
export async function passWrittenReply(callId: string, pass: () => Promise<boolean>) {
  const change = (fields: Partial<typeof nothing>) => {
    if (store.get().callId === callId) patchStore(store, fields);
  };
  change({ passing: true });
  const passed = await pass();
  change({ passing: false, ...(passed && { text: '' }) });
}
