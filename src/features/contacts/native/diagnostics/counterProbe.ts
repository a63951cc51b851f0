// Only `NativeDirectoryProbe` uses this, which no screen places.

import { pause } from '@/platform/pause';
import { DIRECTORY_PROTOCOL_VERSION } from '@/workspace';
import type { DirectoryViewInstance } from '../transport/rowRecords';
import {
  checkedDiagnostics,
  directoryContactWorkCounters,
  managementCounters,
  readDiagnostics,
  sameDirectoryProbeRows,
  type NativeDirectoryDiagnostics,
  type ProbeExpected,
} from './directoryDiagnostics';

/**
 * The button is disabled below this count, and the probe checks it again for itself.
 */
export const PROBE_ROWS = 5000;
const PROBE_LIMIT_MS = 10_000;
const READ_PAUSE_MS = 150;

const counters = [...directoryContactWorkCounters, ...managementCounters];

/**
 * The caller supplies the view and the app's side of the comparison. `now` and `pause` may be
 * replaced to run the probe on another clock.
 */
type Probing = {
  view: DirectoryViewInstance;
  isCurrentView(): boolean;
  /** What the app shows at the moment. */
  expected(): ProbeExpected;
  setImporting(importing: boolean): void;
  /** Is handed every read as it came. */
  observed(read: unknown): void;
  now?(): number;
  pause?(ms: number): Promise<unknown>;
};

/** Turns "importing" on and off, and throws unless the native list took both without touching a row. */
export async function runNativeDirectoryProbe(probing: Probing) {
  const {
    view,
    expected,
    setImporting,
    now = () => performance.now(),
    pause: wait = pause,
  } = probing;
  const start = expected();
  const isFit =
    start.rowCount >= PROBE_ROWS && start.protocolVersion === DIRECTORY_PROTOCOL_VERSION;
  // The run has to start with importing off, because it counts the controls changes from here: one
  // for on, one for off.
  if (start.importing || !isFit) {
    throw new Error('Native directory probe requires the idle 5k v2 fixture');
  }
  // One deadline covers all three settlings. If 4 of the 10 seconds have gone, the next read gets
  // at most 6.
  const deadline = now() + PROBE_LIMIT_MS;

  function requireSameRows(): void {
    if (probing.isCurrentView() && sameDirectoryProbeRows(expected(), start)) return;
    throw new Error('Native directory probe lost its mounted view or accepted rows');
  }

  async function read(): Promise<NativeDirectoryDiagnostics> {
    // Checked before and after the read, as the view or the rows can change while the answer is
    // awaited. Counters from two different views or row sets can't be compared.
    requireSameRows();
    const late = 'Mounted native directory diagnostics timed out';
    const answer = await readDiagnostics(view, deadline - now(), late);
    probing.observed(answer);
    requireSameRows();
    // With 0 as the least sequence, a view that still gives -1 ends the run with an error instead
    // of being polled further.
    return checkedDiagnostics(answer, 0);
  }

  /** Reads until two reads in a row are alike, and show the controls after so many changes. */
  async function settle(importing: boolean, changes: number) {
    // Everything but the two controls fields must stay as at the start. From a sequence of 12 the
    // three stages wait for 12, 13 and 14, so an unrelated controls change in between makes the
    // stage time out.
    const target = { ...start, importing, controlsSequence: start.controlsSequence + changes };
    let last: NativeDirectoryDiagnostics | undefined;
    while (now() < deadline) {
      const sample = await read();
      const isTaken = shows(expected(), target) && shows(sample, target) && hasDrawn(sample);
      // Matching the target isn't enough, because work may still be going on; the counters must
      // also have stood still since the read before.
      if (isTaken && last && counters.every((name) => sample[name] === last?.[name])) return sample;
      // A read that misses the target breaks the run, so the two equal reads have to be
      // neighbours.
      last = isTaken ? sample : undefined;
      await wait(READ_PAUSE_MS);
    }
    throw new Error('Native directory did not acknowledge a settled current controls revision');
  }

  const baseline = await settle(false, 0);
  setImporting(true);
  // Importing is switched off whether or not the stage settled, so a failed probe doesn't leave
  // the app in that state. On success this is also the second change, which the next stage waits
  // for.
  const importing = await settle(true, 1).finally(() => setImporting(false));
  const restored = await settle(false, 2);
  return {
    schema: 1,
    pass: true,
    kind: 'native-directory-controls',
    samples: { baseline, importing, restored },
    deltas: { importing: rises(baseline, importing), restored: rises(importing, restored) },
  };
}

function shows(record: NativeDirectoryDiagnostics, target: ProbeExpected): boolean {
  // Walks the target's fields alone, so other fields in the record don't count. The comparison is
  // strict: "5" doesn't match 5.
  return Object.entries(target).every(([field, value]) => record[field] === value);
}

/**
 * The two contact counters must be above zero as well, which rules out a view that is ready but
 * has yet to bind a row.
 */
function hasDrawn(sample: NativeDirectoryDiagnostics): boolean {
  const { strictProtocol, contentReady, actionReady, contactCommits, contactBinds } = sample;
  return [strictProtocol, contentReady, actionReady, contactCommits, contactBinds].every(Boolean);
}

function rises(before: NativeDirectoryDiagnostics, after: NativeDirectoryDiagnostics) {
  const rise = (name: string) => Number(after[name]) - Number(before[name]);
  // A fall is refused as well as a rise: `contactBinds` going from 40 to 41 or to 0 fails the
  // probe.
  if (directoryContactWorkCounters.some((name) => rise(name) !== 0)) {
    throw new Error('Controls changed native contact work or rendered context');
  }
  if (managementCounters.some((name) => rise(name) <= 0)) {
    throw new Error('Native management updates were not observed');
  }
  return Object.fromEntries(counters.map((name) => [name, rise(name)]));
}
