import { clamp, parsedJson } from '@/domain';
import { accountScopePrefix } from '../storage/scopeForgetting';
import type { KeyValueStore } from '../storage/workspaceCacheStore';
import {
  type ContactResyncOptions,
  ContactResyncRecord,
  isResyncDue,
  MOST_RESYNC_FAILURES,
} from './contactResyncSchedule';

const resyncKey = (scope: string) => `vizez-contact-resync:${scope}`;

/** Every wipe of this run of the app, oldest first. */
const wipes: { prefix: string; deleted: Promise<unknown> }[] = [];

type ResyncResult = { complete?: boolean } | undefined;

export type ContactResync<Result extends ResyncResult = ResyncResult> = {
  /** The work's result, or nothing when it wasn't due. Joins a resync of the scope that is running. */
  refresh(
    scope: string,
    work: () => Promise<Result>,
    options?: ContactResyncOptions,
  ): Promise<Result | undefined>;
  /** Says whether this very call ran the work. */
  run(scope: string, work: () => Promise<Result>, options?: ContactResyncOptions): Promise<boolean>;
};

/** Decides when an address book is read again. One made before a wipe never writes that account again. */
export function createContactResync<Result extends ResyncResult = ResyncResult>(
  store: KeyValueStore,
  clock: () => number = () => Date.now(),
): ContactResync<Result> {
  const wipesBefore = wipes.length;
  const running = new Map<string, Promise<Result | undefined>>();

  async function save(scope: string, record: ContactResyncRecord): Promise<void> {
    const concerns = ({ prefix }: { prefix: string }) => scope.startsWith(prefix);
    const isForgotten = () => wipes.slice(wipesBefore).some(concerns);
    if (isForgotten()) return;
    await Promise.allSettled(wipes.filter(concerns).map(({ deleted }) => deleted));
    if (!isForgotten()) await store.setItem(resyncKey(scope), JSON.stringify(record));
  }

  async function resync(scope: string, work: () => Promise<Result>, options: ContactResyncOptions) {
    const record = storedRecord(await store.getItem(resyncKey(scope)), options);
    const now = clock();
    if (!isResyncDue(record, options, now)) return undefined;
    const attempt = { attemptedAt: now, permission: options.permission ?? record.permission };
    // Counted as failed first, so that an attempt which the app doesn't survive counts too.
    const failures = clamp(record.failures + 1, 1, MOST_RESYNC_FAILURES);
    await save(scope, { ...attempt, failures });
    const result = await work();
    if (result?.complete) await save(scope, { ...attempt, failures: 0 });
    return result;
  }

  const refresh: ContactResync<Result>['refresh'] = (scope, work, options = {}) => {
    const current =
      running.get(scope) ?? resync(scope, work, options).finally(() => running.delete(scope));
    running.set(scope, current);
    return current;
  };

  return {
    refresh,
    async run(scope, work, options) {
      if (running.has(scope)) return false;
      let ran = false;
      const noted = () => {
        ran = true;
        return work();
      };
      await refresh(scope, noted, options);
      return ran;
    },
  };
}

function storedRecord(text: string | null, options: ContactResyncOptions): ContactResyncRecord {
  const first = {
    attemptedAt: Number(options.checkpoint) || 0,
    failures: 0,
    permission: options.previous,
  };
  if (text === null) return first;
  // An earlier version stored the time alone.
  if (Number.isFinite(Number(text))) return { ...first, attemptedAt: Number(text) };
  return ContactResyncRecord.safeParse(parsedJson(text)).data ?? first;
}

export function forgetContactResync(
  accountId: string,
  deleted: Promise<unknown> = Promise.resolve(),
): void {
  wipes.push({ prefix: accountScopePrefix(accountId), deleted });
}

export function isAccountContactResyncKey(accountId: string) {
  return (key: string): boolean => key.startsWith(resyncKey(accountScopePrefix(accountId)));
}
