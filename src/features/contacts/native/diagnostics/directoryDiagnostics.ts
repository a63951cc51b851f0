// Only `NativeDirectoryProbe` uses this, which no screen places.

import { isPlainObject } from '@/domain';
import type { DirectoryControls, DirectorySnapshot } from '@/workspace';
import { NATIVE_LIMIT_MS, type DirectoryViewInstance } from '../transport/rowRecords';

/** What a change of the controls alone must leave as it is. */
export const directoryContactWorkCounters = [
  'rowUploadCalls',
  'rowUploads',
  'snapshotSetters',
  'snapshotDecodes',
  'decodedRows',
  'rowUtf8Bytes',
  'sortJobs',
  'filterJobs',
  'contactSubmissions',
  'contactCommits',
  'contactBinds',
  'staleDrops',
  'activationOrdinal',
  'queryGeneration',
  'workGeneration',
  'lifetimeGeneration',
];

/** What such a change must raise. */
export const managementCounters = ['controlsSetters', 'controlsDecodes', 'managementUpdates'];

/**
 * A read must hold a boolean for each of these, but either value passes the check. What has to be
 * true is for the caller to decide.
 */
const readinessFlags = [
  'strictProtocol',
  'contentReady',
  'actionReady',
  'importing',
  'attached',
  'snapshotDirty',
  'controlsDirty',
  'committed',
  'laidOut',
  'inputReady',
  'transportRetired',
  'transportSelected',
  'transportSupported',
  'admitted',
  'searchEnabled',
  'favoritesEnabled',
  'contentHidden',
];

export type NativeDirectoryDiagnostics = Readonly<Record<string, unknown>>;

export type ProbeExpected = ReturnType<typeof directoryProbeExpected>;

/**
 * Boils the app's side down to the fields a native read can be compared with. The rows are reduced
 * to their count, so holding on to a result doesn't hold on to the contacts.
 */
export function directoryProbeExpected(snapshot: DirectorySnapshot, controls: DirectoryControls) {
  const { protocolVersion, scope, activationEpoch, acceptedSequence, rows } = snapshot;
  const { controlsSequence, importing } = controls;
  const stamp = { protocolVersion, scope, activationEpoch, acceptedSequence };
  return { ...stamp, rowCount: rows.length, controlsSequence, importing };
}

/**
 * `controlsSequence` and `importing` are left out on purpose of the comparison: they change during
 * a probe while the rows stay the same.
 */
const rowFields = [
  'protocolVersion',
  'scope',
  'activationEpoch',
  'acceptedSequence',
  'rowCount',
] as const;

export function sameDirectoryProbeRows(one: NativeDirectoryDiagnostics, other: ProbeExpected) {
  return rowFields.every((field) => one[field] === other[field]);
}

/** The known fields of a read. A view that has taken nothing yet gives -1 for its sequences. */
export function checkedDiagnostics(
  read: unknown,
  leastSequence: -1 | 0,
): NativeDirectoryDiagnostics {
  if (!isPlainObject(read)) throw new Error('Missing native directory diagnostics');
  // Fields are copied by name, so anything else the view sends is left out of the reports.
  const fields: Record<string, unknown> = {};
  // Stops at the first name that fails and puts it in the message, so the order of the calls below
  // decides which fault is told.
  const take = (names: readonly string[], isValid: (value: unknown) => boolean, fault: string) => {
    for (const name of names) {
      if (!isValid(read[name])) throw new Error(`${fault}: ${name}`);
      fields[name] = read[name];
    }
  };
  // Refuses NaN, fractions and numbers sent as strings, and so keeps later subtraction exact.
  const from = (least: number) => (value: unknown) =>
    Number.isSafeInteger(value) && Number(value) >= least;
  const context = 'Invalid native directory context';
  const counters = [...directoryContactWorkCounters, ...managementCounters, 'retainedUploadRows'];
  take(['scope', 'activationEpoch'], (value) => typeof value === 'string', context);
  take(['protocolVersion', 'rowCount'], from(0), context);
  // -1 is accepted here whatever `leastSequence` is.
  take(['nativeTag'], from(-1), context);
  take(['acceptedSequence', 'controlsSequence'], from(leastSequence), context);
  take(readinessFlags, (flag) => typeof flag === 'boolean', 'Invalid native directory readiness');
  // Runs ahead of the range check so that an absent counter is told apart from one with a bad
  // value.
  take(counters, (value) => value !== undefined, 'Missing native directory counter');
  take(counters, from(0), 'Invalid native directory counter');
  return fields;
}

export async function readDiagnostics(view: DirectoryViewInstance, limitMs: number, late: string) {
  if (!view.getDiagnostics) throw new Error('Mounted native directory does not export diagnostics');
  let timer: ReturnType<typeof setTimeout> | undefined;
  // The timeout ends the waiting and not the native call, whose late answer is then ignored. A
  // limit of zero or less still starts the call and leaves it next to no time.
  const limit = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new Error(late)), limitMs);
  });
  try {
    return await Promise.race([view.getDiagnostics(), limit]);
  } finally {
    // Needed on both ways out; without it the timer would keep running after an early answer.
    clearTimeout(timer);
  }
}

type Reading = { view: DirectoryViewInstance; expected: ProbeExpected; isCurrentView(): boolean };

/** One look at the native view's state. */
export async function readNativeDirectoryBaseline({ view, expected, isCurrentView }: Reading) {
  const head = {
    schema: 1,
    kind: 'native-directory-baseline',
    expectedRowCount: expected.rowCount,
  };
  // The rejection is held back so that the check of the view comes first: a read that failed on a
  // replaced view counts as 'retired' and not as 'unavailable'.
  const [answer] = await Promise.allSettled([
    readDiagnostics(view, NATIVE_LIMIT_MS, 'Native readback timed out'),
  ]);
  if (!isCurrentView()) return { ...head, outcome: 'retired' };
  if (answer.status === 'rejected') return { ...head, outcome: 'unavailable' };
  try {
    // Accepts -1, so a view that has taken no rows yet can still be described.
    const native = checkedDiagnostics(answer.value, -1);
    const nativeContextMatches = sameDirectoryProbeRows(native, expected);
    return { ...head, outcome: 'observed', nativeContextMatches, native };
  } catch {
    return { ...head, outcome: 'invalid' };
  }
}
