/** What is kept of the steps that change something at a provider. */
export type SentStepsStore<Step, State extends { readonly sent: readonly Step[] }> = {
  /** Reading and saving happen at once, so that nothing comes between a look and its claim. */
  readonly load: () => State;
  readonly save: (state: State) => void;
  /** Makes what was saved durable. */
  readonly commit: () => Promise<void>;
};

export function wasSent<Step, State extends { readonly sent: readonly Step[] }>(
  store: SentStepsStore<Step, State>,
  step: Step,
): boolean {
  return store.load().sent.includes(step);
}

/**
 * Sends a step at most once: it is on record before it leaves, and stays there unless it surely
 * never left. False when it didn't leave.
 */
export async function sendOnce<Step, State extends { readonly sent: readonly Step[] }>(
  store: SentStepsStore<Step, State>,
  step: Step,
  send: () => Promise<void>,
  surelyUnsent: (failure: unknown) => boolean,
): Promise<boolean> {
  const withdraw = () => {
    const state = store.load();
    store.save({ ...state, sent: state.sent.filter((sent) => sent !== step) });
  };
  const state = store.load();
  if (state.sent.includes(step)) return false;
  store.save({ ...state, sent: [...state.sent, step] });
  try {
    await store.commit();
  } catch {
    withdraw();
    return false;
  }
  try {
    await send();
    return true;
  } catch (failure) {
    if (!surelyUnsent(failure)) return true;
    withdraw();
    await store.commit();
    return false;
  }
}
