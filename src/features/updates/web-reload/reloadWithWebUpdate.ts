// For an app that is served as a web page. No screen of the phone uses it.

import { type WebReloadGuard, webUpdateMessages } from './reloadGuard';

const WAIT_MS = 10_000;

type Worker = EventTarget & { state: string; postMessage(message: object): void };
type Registration = {
  installing: Worker | null;
  waiting: Worker | null;
  active: Worker | null;
  update(): Promise<unknown>;
};

export type WebPage = {
  workers: EventTarget & { getRegistration(): Promise<Registration | undefined> };
  guard: WebReloadGuard;
  reload(): void;
};

/**
 * Workers that have reported a silent tab. Held weakly, so a replaced worker isn't kept alive by
 * this memory.
 */
const unresponsive = new WeakSet<Worker>();

/**
 * A worker that failed and became `redundant` counts as done too, so the wait for it ends either
 * way.
 */
const isInstalling = (worker: Worker | null | undefined): worker is Worker =>
  worker != null && !['installed', 'activated', 'redundant'].includes(worker.state);

/** Reloads the page onto its newest version, or gives the sentence that says why not. */
export async function reloadWithWebUpdate(
  { workers, guard, reload }: WebPage,
  {
    checkForUpdate = true,
    mode = 'manual',
  }: { checkForUpdate?: boolean; mode?: 'manual' | 'quiet' } = {},
): Promise<string | void> {
  const blockedAtFirst = guard(true);
  if (blockedAtFirst) return blockedAtFirst;
  const registration = await workers.getRegistration();
  // A failed check, for instance offline, is ignored, since a worker that was already waiting can
  // still take over.
  if (checkForUpdate) await registration?.update().catch(() => {});
  const installing = registration?.installing;
  // The result goes unused: the wait ends with the installation or after 10 seconds, and the
  // registration is read again below.
  if (isInstalling(installing))
    await first(installing, ['statechange'], () =>
      isInstalling(installing) ? undefined : 'installed',
    );

  // The awaits above can take seconds, so the guard is asked again before a worker is told
  // anything.
  const blocked = guard(true);
  if (blocked) return blocked;
  const waiting = registration?.waiting;
  if (!waiting && isInstalling(registration?.installing)) return webUpdateMessages.downloading;
  const target = waiting ?? registration?.active;
  if (!target) return reload();

  // Success looks different in each case: a waiting worker shows it by taking control, an active
  // one by a message.
  const answers = [
    'ZANDLE_UPDATE_DEFERRED',
    'ZANDLE_UPDATE_UNRESPONSIVE',
    waiting ? 'controllerchange' : 'ZANDLE_RELOAD_SAFE',
  ];
  // Listening starts before the message is posted, so an immediate reply isn't missed. Events with
  // no known answer are passed over and the wait goes on.
  const answered = first(workers, ['message', 'controllerchange'], (event) =>
    answers.find((answer) => answer === ((event as MessageEvent).data?.type ?? event.type)),
  );
  // A quiet run never passes over a silent tab; a manual one does so only when this same worker
  // has reported one before.
  target.postMessage({
    type: waiting ? 'ZANDLE_APPLY_UPDATE' : 'ZANDLE_CHECK_RELOAD',
    ...(mode !== 'quiet' && unresponsive.has(target) && { allowUnresponsive: true }),
  });
  switch (await answered) {
    case undefined:
      return webUpdateMessages.timeout;
    case 'ZANDLE_UPDATE_DEFERRED':
      return webUpdateMessages.otherCall;
    case 'ZANDLE_UPDATE_UNRESPONSIVE':
      unresponsive.add(target);
      return webUpdateMessages.unresponsive;
    default:
      // No question is put this time, but a call or a state that arose during the wait still stops
      // the reload.
      return guard(false) ?? reload();
  }
}

/** The first event that means something, or nothing when none comes in time. */
function first(source: EventTarget, types: string[], read: (event: Event) => string | undefined) {
  return new Promise<string | undefined>((resolve) => {
    const end = (meaning?: string) => {
      clearTimeout(timer);
      for (const type of types) source.removeEventListener(type, hear);
      resolve(meaning);
    };
    const hear = (event: Event) => {
      const meaning = read(event);
      if (meaning) end(meaning);
    };
    // The timer calls `end` without an argument, so running out resolves to undefined. Meaningless
    // events don't restart it: the 10 seconds cover the whole wait.
    const timer = setTimeout(end, WAIT_MS);
    for (const type of types) source.addEventListener(type, hear);
  });
}
