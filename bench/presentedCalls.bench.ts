/*
 * Times the way of one call from the text of a sync page to the presented list, against taking in
 * the whole history. `pageOf` writes the pages, and `createPhone` keeps the records and the last
 * snapshot between them. A single `phone` takes in the history at load and then one small page per
 * step, while the baseline starts a new phone each time. Pages for the kept phone must go on
 * counting from the last sequence number, which `seq` holds for both measures.
 */
import { createSyncedWorkspace } from '../src/data/records/syncedWorkspace';
import type {
  SyncChange,
  SyncedCall,
  SyncPage,
  WorkspaceLine,
  WorkspaceSnapshot,
} from '../src/domain';
import { presentVizezCalls } from '../src/presentation/calls/presentedCall';
import { accountNames } from '../src/presentation/contacts/savedNames';
import { contact, noon, record, work } from '../src/presentation/records.fixture';
import { shareWorkspace } from '../src/workspace/sync/shareWorkspace';
import type { Measure } from './measure';

const COUNT = 10_000;
const numberOf = (index: number) => `+1202555${1000 + ((index * 7) % 1500)}`;
const said = 'Caller: I wanted to ask about the café on Friday, and whether ten would suit you.\n';

const contacts = Array.from({ length: 1000 }, (_, index) =>
  contact(`Person ${index}`, { vizezNumber: numberOf(index) }),
);
const lines: WorkspaceLine[] = [{ ...work, voice: true, sms: true, inbound: true }];
const names = accountNames({ contacts, lines });
const calls = Array.from({ length: COUNT }, (_, index) =>
  record({
    id: `call-${index}`,
    destination: numberOf(index),
    createdAt: noon - Math.round((index / COUNT) * 3650 * 864e5),
    summary: 'Asked about the appointment on Friday.',
    transcript: said.repeat(index % 3 ? 0 : 25),
  }),
);

/**
 * Sequence numbers run on from `firstSeq`, and the cursor names the last one. The history gets 1
 * to 10,000, cursor `epoch.10000` and a reset; the next page starts at 10,001 without one, so it
 * adds to what is there.
 */
function pageOf(changed: readonly SyncedCall[], firstSeq: number): string {
  const changes = changed.map((value, index): SyncChange => ({
    kind: 'call',
    id: value.id,
    seq: firstSeq + index,
    value,
  }));
  const cursor = `epoch.${firstSeq + changed.length - 1}`;
  return JSON.stringify({ cursor, reset: firstSeq === 1, changes, head: { lines }, headSeq: 1 });
}

/** The steps that the phone takes from the text of a sync page to the calls as screens show them. */
function createPhone() {
  const records = createSyncedWorkspace();
  let shown: WorkspaceSnapshot = { lines, calls: [], messages: [], contacts: [] };
  return (page: string) => {
    records.apply(JSON.parse(page) as SyncPage);
    // The snapshot before goes in with the new one, so that unchanged calls can stay the same
    // objects for the presenting step.
    shown = shareWorkspace(shown, records.workspace()!);
    return presentVizezCalls(shown.calls, lines, names);
  };
}

// A single step is too short to time, so each measure and its baseline run several times.
const repeated = (step: () => unknown) => () => {
  for (let count = 0; count < 5; count += 1) step();
};

/**
 * Written once, so the baseline pays only for reading it. The small pages are written within their
 * timed step.
 */
const wholeHistory = pageOf(calls, 1);
const everything = repeated(() => createPhone()(wholeHistory));
const phone = createPhone();
phone(wholeHistory);
let seq = COUNT;

/**
 * The summary or id is made before `seq` goes up: at 10,000 the text says "Changed 10000" and the
 * page carries 10,001. Each step thus brings a real change, and added calls stay in the phone.
 */
export const measures: Measure[] = [
  {
    name: 'one changed call among 10,000 from its page to the presented list, against taking in all',
    run: repeated(() => phone(pageOf([{ ...calls[0]!, summary: `Changed ${seq}` }], (seq += 1)))),
    baseline: everything,
    atMost: 0.05,
  },
  {
    name: 'one new call among 10,000 from its page to the presented list, against taking in all',
    run: repeated(() =>
      phone(pageOf([record({ id: `new-${seq}`, createdAt: noon + seq })], (seq += 1))),
    ),
    baseline: everything,
    atMost: 0.05,
  },
];
