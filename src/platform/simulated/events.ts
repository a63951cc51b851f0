/**
 * Holds the listeners of a module and calls those whose event name matches, in the order they were
 * added, passing on the payload.
 */
type Listener = (payload: never) => void;

export type Events = ReturnType<typeof createEvents>;

/** The events of one native module. */
export function createEvents() {
  const subscriptions = new Set<{ event: string; listener: Listener }>();
  return {
    addListener(event: string, listener: Listener) {
      // A new object for each call, so a listener added twice is called twice and each `remove`
      // ends just one of them.
      const subscription = { event, listener };
      subscriptions.add(subscription);
      return { remove: () => void subscriptions.delete(subscription) };
    },
    emit(event: string, payload?: unknown): void {
      // Loops over a copy, so a listener added during an event first hears the next one.
      for (const subscription of Array.from(subscriptions)) {
        if (subscription.event === event) subscription.listener(payload as never);
      }
    },
  };
}
