import { createListeners } from '@/state';

export type SnackbarRequest = {
  /** One sentence. */
  message: string;
  action?: { label: string; onPress: () => void };
  /** Called once when the snackbar is gone, however it went. */
  onDismiss?: () => void;
};

export type SnackbarEntry = SnackbarRequest & { id: number };

/** A place on screen where snackbars show; one in a modal comes before those beneath it. */
export type SnackbarHostEntry = { inModal: boolean };

let queue: readonly SnackbarEntry[] = [];
let hosts: readonly SnackbarHostEntry[] = [];
let lastId = 0;
const listeners = createListeners();

/** Shows a notice once those before it are gone. */
export function showSnackbar(request: SnackbarRequest): void {
  enqueue(request);
}

/** Shows a notice that its owner can withdraw, by the function that comes back. */
export function showOwnedSnackbar(request: SnackbarRequest): () => void {
  const id = enqueue(request);
  return () => settleSnackbar(id);
}

/** Takes an entry out of the queue. One that is gone already is left alone. */
export function settleSnackbar(id: number): void {
  const entry = queue.find((queued) => queued.id === id);
  if (!entry) return;
  queue = queue.filter((queued) => queued !== entry);
  listeners.tell();
  entry.onDismiss?.();
}

/**
 * Runs an entry's action, which ends the entry: another host may have taken over the notice
 * meanwhile, and must not offer the same action again.
 */
export function performSnackbarAction(id: number): void {
  const entry = queue.find((queued) => queued.id === id);
  try {
    entry?.action?.onPress();
  } finally {
    settleSnackbar(id);
  }
}

/** Adds a host until the function that comes back is called. */
export function registerSnackbarHost(host: SnackbarHostEntry): () => void {
  hosts = [...hosts, host];
  listeners.tell();
  return () => {
    hosts = hosts.filter((registered) => registered !== host);
    listeners.tell();
  };
}

/** The entry that a host has to show now: the oldest, at the newest host of the topmost layer. */
export function hostedSnackbar(host: SnackbarHostEntry): SnackbarEntry | undefined {
  const active = hosts.filter(({ inModal }) => inModal).at(-1) ?? hosts.at(-1);
  return active === host ? queue[0] : undefined;
}

export const subscribeSnackbars = listeners.subscribe;

function enqueue(request: SnackbarRequest): number {
  const id = ++lastId;
  queue = [...queue, { ...request, id }];
  listeners.tell();
  return id;
}
