import { createListeners } from '@/state';

export type SnackbarAction = {
  label: string;
  onPress: () => void;
  /** It works whichever account is shown. Any other is offered only in the account it began in. */
  anyAccount?: true;
  /** The account it began in, for an offer that is made after a wait: by then that may have been left. */
  account?: { isCurrent(): boolean };
};

export type SnackbarRequest = {
  /** One sentence. */
  message: string;
  action?: SnackbarAction;
  /** Called once when the snackbar is gone, however it went. */
  onDismiss?: () => void;
};

export type SnackbarEntry = SnackbarRequest & { id: number };

/** A place on screen where snackbars show; one in a modal comes before those beneath it. */
export type SnackbarHostEntry = { inModal: boolean };

let queue: readonly SnackbarEntry[] = [];
let hosts: readonly SnackbarHostEntry[] = [];
let lastId = 0;
/** Who is spoken to, or was last. */
let listenerId: string | undefined;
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

/** Speaks to this person until the function that comes back is called. Nobody hears what was said to another. */
export function speakTo(accountId: string): () => void {
  const settleAll = () => queue.forEach(({ id }) => settleSnackbar(id));
  // What was queued since somebody left is still theirs: a sign-out that failed says so.
  if (accountId !== listenerId) settleAll();
  listenerId = accountId;
  return settleAll;
}

const worksOnlyHere = ({ action }: SnackbarEntry) => action !== undefined && !action.anyAccount;

/** Takes back what could no longer be done once another account is shown. What was told stays. */
export function endOffers(): void {
  if (!queue.some(worksOnlyHere)) return;
  queue = queue.map((entry) => (worksOnlyHere(entry) ? { ...entry, action: undefined } : entry));
  listeners.tell();
}

/**
 * Waits until `endOffers` would take nothing back, or the owner is away. True when there was
 * something to wait for, as an "Undo" may have begun another save.
 */
export async function offersEnded(away: AbortSignal): Promise<boolean> {
  const waits = () => !away.aborted && queue.some(worksOnlyHere);
  if (!waits()) return false;
  return new Promise((resolve) => {
    const check = () => {
      if (waits()) return;
      unsubscribe();
      resolve(true);
    };
    const unsubscribe = listeners.subscribe(check);
    away.addEventListener('abort', check, { once: true });
  });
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

export const snackbarShows = () => queue.length > 0;

function enqueue({ action, ...notice }: SnackbarRequest): number {
  const id = ++lastId;
  const canBeDone = action?.account?.isCurrent() !== false;
  queue = [...queue, { ...notice, action: canBeDone ? action : undefined, id }];
  listeners.tell();
  return id;
}
