/*
 * Makes workspaces with faulty records in them, for tests that draw the app's pages. `faults`
 * pairs a sound record of each kind with the changes that spoil it, `oddRecord` lays one change
 * over its record, and `synced` sends the result through the real synced workspace. The workspaces
 * are built once, as the module loads.
 */
import { createSyncedWorkspace } from '@/data';
import { type SyncChange, type SyncKind, syncKinds, type WorkspaceSnapshot } from '@/domain';
import {
  ana,
  ben,
  contact,
  intake,
  playable,
  record,
  text,
  work,
} from '@/presentation/records.fixture';

// A newer service, or a faulty one, may send any of these. None may take the app down.

const nanoseconds = Date.now() * 1e6;
/**
 * The base for every faulty call. "Keys" stands in its summary, intake and transcript, so a search
 * for the word has to read those fields.
 */
const call = record({
  summary: 'About the keys',
  recording: playable,
  intake: intake({ reason: 'The keys' }),
  transcriptSegments: [{ id: 's', speaker: 'remote', text: 'The keys, please.' }],
});
/**
 * Flattens both lists into one object that has the same unknown word under eleven names, so a
 * single round tries them all.
 */
const newWords = Object.fromEntries(
  [
    ['direction', 'mode', 'status', 'participation', 'assistantStatus', 'transcriptionStatus'],
    ['postCallStatus', 'messageOutcome', 'endReason', 'transcriptTiming', 'assistantOutcome'],
  ].flatMap((names) => names.map((name) => [name, 'newly-invented'])),
);
const followUp = {
  callId: call.id,
  lineId: work.id,
  peer: ana,
  text: 'Bring the keys',
  status: 'pending',
  revision: 1,
  createdAt: 1,
  updatedAt: 1,
};
const marker = { lineId: work.id, peer: ana, through: 1, idsAtThrough: [] };

/**
 * `Record<SyncKind, …>` makes the type checker ask for an entry when a new kind is added.
 */
const faults: Record<SyncKind, [record: object, faults: object[]]> = {
  call: [
    call,
    [
      { createdAt: nanoseconds },
      { createdAt: null },
      { destination: null },
      { name: null, summary: null, transcript: null, durationSeconds: null },
      { intake: { status: 'submitted', updatedAt: 1 } },
      { intake: null, recording: null, transcriptSegments: null, assistance: null },
      { transcriptSegments: [null, { id: 's', speaker: 'robot', text: 'The keys' }] },
      { assistance: { phase: 'inviting' }, endedBy: 'owner', numberRedirect: 7 },
      { answeredAt: nanoseconds, transcriptExpiresAt: nanoseconds },
      { recording: { status: 'ready', expiresAt: nanoseconds, deletion: 'owner' } },
      newWords,
    ],
  ],
  message: [
    text({ text: 'The keys' }),
    [
      { createdAt: nanoseconds },
      { text: null, status: null },
      { from: null },
      { media: [null, {}], provider: 'new', status: 'new' },
    ],
  ],
  contact: [
    contact('Ana Ruiz', { vizezNumber: ana }),
    [{ name: null }, { detail: null, vizezNumbers: 'all' }],
  ],
  'conversation-read': [marker, [{ idsAtThrough: null }, { through: nanoseconds }]],
  'call-follow-up': [followUp, [{ status: 'new' }, { updatedAt: nanoseconds }, { text: null }]],
};

/**
 * The fault is spread last and so wins over the sound value; an undefined one changes nothing. The
 * trip through JSON leaves plain data as a service would send it, and shares no object between
 * rounds.
 */
const oddRecord = (kind: SyncKind, value: object, fault: object | undefined): SyncChange =>
  JSON.parse(JSON.stringify({ kind, id: `${kind} of Ana`, seq: 2, value: { ...value, ...fault } }));

/**
 * Comes before the odd records in the list of changes, and gives each workspace one message that
 * can be shown and found.
 */
const sound: SyncChange = {
  kind: 'message',
  id: 'sound',
  seq: 1,
  value: text({ id: 'sound', peer: ben, text: 'About the keys' }),
};

/**
 * Typed as a bare `object`, so the nulls get past the type checker where lists belong.
 */
const oddLists: object = { contactLanguagePreferences: null, portOrders: null, meetingBots: null };

function synced(changes: SyncChange[]): WorkspaceSnapshot {
  // A new one for each round, so that no fault carries over into the next.
  const records = createSyncedWorkspace();
  const head = { lines: [{ ...work, voice: true, sms: true, inbound: true }], ...oddLists };
  records.apply({ cursor: 'A.2', reset: true, head, changes: [sound, ...changes] });
  return records.workspace()!;
}

/** Each has one odd record of every kind, and a sound one. */
export const oddWorkspaces = faults.call[1].map((_, round) => {
  const changes = syncKinds.map((kind) => {
    const [value, kinds] = faults[kind];
    // The calls have eleven faults and set the number of rounds; kinds with fewer start over. In
    // round 5 a message gets fault 5 % 4 = 1, the one without text and status. A kind with more
    // than eleven would have its last ones left out.
    return oddRecord(kind, value, kinds[round % kinds.length]);
  });
  return synced(changes);
});
