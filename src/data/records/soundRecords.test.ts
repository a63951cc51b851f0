/*
 * Tests what `soundRecord` and `soundWorkspace` let through when their input is malformed. One
 * full record of each kind is the starting point: `oddCopies` spoils one field at a time, at every
 * depth, and whatever `soundRecord` still returns for such a copy must fit the schema of its kind.
 * The tests after that pin down which records, lists and settings of a workspace are left out and
 * which missing fields are filled in. One of them is about types, and fails at compile time rather
 * than when it runs.
 */
import { z } from 'zod';
import {
  CallFollowUp,
  ConversationRead,
  defaultContactGroups,
  LiveCallRecord,
  MessageRecord,
  type SyncKind,
  syncKinds,
} from '@/domain';
import { exampleCall } from '@/domain/calls/callRecord.fixture';
import { incoming, peer } from '@/domain/messaging/messageRecord.fixture';
import { listOf, recordOf, text } from './soundness';
import { soundRecord, soundWorkspace } from './soundRecords';

const now = 1_790_000_000_000;
/**
 * The other kinds are checked with schemas from the domain, contacts with this one. Fields it
 * doesn't name raise no issue.
 */
const Contact = z.object({
  id: z.string(),
  name: z.string(),
  detail: z.string(),
  source: z.string(),
  vizezNumber: z.string().optional(),
  vizezNumbers: z.array(z.string()).optional(),
  vizezLabels: z.array(z.object({ number: z.string(), label: z.string() })).optional(),
  organization: z.string().optional(),
});

/** A full record of each kind, and what the app takes it for. */
const records: Record<SyncKind, [object, z.ZodType]> = {
  call: [
    exampleCall({
      createdAt: now,
      answeredAt: now,
      objective: 'Ask for the keys',
      participation: 'owner_requested',
      assistantStatus: 'active',
      takeover: { requestId: 'r', requestedAt: now, expiresAt: now, reason: 'A delivery' },
      assistance: {
        callId: 'call-0001',
        revision: 1,
        phase: 'inviting',
        requests: [
          {
            id: 'q',
            actor: 'owner',
            name: 'Maya',
            reason: 'A delivery',
            createdAt: now,
            until: now,
            status: 'offered',
          },
        ],
      },
      transcriptSegments: [
        { id: 's', speaker: 'remote', text: 'Hello', startedAtMs: 1, participantLabels: ['Ana'] },
      ],
      recording: {
        status: 'ready',
        playbackUrl: '/audio',
        playbackDurationSeconds: 5,
        expiresAt: now,
        deletion: { reason: 'owner', requestedAt: now },
      },
      intake: { status: 'submitted', fields: { reason: { value: 'Keys' } }, updatedAt: now },
      endedBy: { actor: 'owner', name: 'Maya' },
      numberRedirect: {
        from: peer,
        reason: 'busy',
        hops: [],
        incomplete: false,
        loopDetected: false,
      },
      suspectedDisclosures: ['the alarm code'],
      stirShaken: { attestation: 'A', validated: true },
      ownerAnswerAttempt: { at: now },
      roomInvitationEnds: [
        { eventId: 'e', invitationId: 'i', deviceId: 'd', generation: 1, expiresAt: now },
      ],
      meeting: { botId: 'b', url: 'u', status: 'done', conversationId: 'c' },
    }),
    LiveCallRecord,
  ],
  message: [
    incoming({
      providerSid: undefined,
      createdAt: now,
      error: 'Late',
      media: [{ url: '/a', contentType: 'image/png' }],
    }),
    MessageRecord,
  ],
  contact: [
    {
      id: 'c',
      name: 'Ana',
      detail: '',
      source: '',
      vizezNumber: peer,
      vizezNumbers: [peer],
      vizezLabels: [{ number: peer, label: 'Work' }],
      organization: 'Bakery',
    },
    Contact,
  ],
  'call-follow-up': [
    {
      callId: 'call-0001',
      lineId: 'l',
      peer,
      text: 'Call back',
      status: 'pending',
      revision: 1,
      createdAt: now,
      updatedAt: now,
    },
    CallFollowUp,
  ],
  'conversation-read': [{ lineId: 'l', peer, through: now, idsAtThrough: ['m'] }, ConversationRead],
};

/**
 * The last two are finite numbers that no Date can hold: its limit is 8.64e15 milliseconds either
 * way, and `now * 1e6` is 1.79e18.
 */
const odd = [undefined, null, 7, 'odd', true, {}, [], [null], now * 1e6, -1e300];

/** The value with each of its fields, however deep, made odd in each way. */
function* oddCopies(value: unknown, path = ''): Generator<[string, unknown]> {
  // Ends the recursion: a text or number has no fields of its own, and the level above has already
  // replaced it whole.
  if (typeof value !== 'object' || value === null) return;
  for (const [name, field] of Object.entries(value)) {
    // An undefined field counts as absent, like `providerSid` in the message, so no odd value is
    // put there.
    if (field === undefined) continue;
    // Makes a new object or array each time, because all copies start from the same record and one
    // oddity must not leak into the next.
    const replaced = (next: unknown) =>
      Array.isArray(value) ? value.with(Number(name), next) : { ...value, [name]: next };
    const place = `${path}.${name}`;
    for (const next of odd) yield [`${place} = ${JSON.stringify(next)}`, replaced(next)];
    // Each level wraps the deeper copy again, so what comes out is a whole record with one oddity.
    // For `.takeover.reason`, the takeover with an odd reason is put back into an otherwise
    // unchanged call.
    for (const [oddity, next] of oddCopies(field, place)) yield [oddity, replaced(next)];
  }
}

/** A word that a newer service has added is drawn as an unknown one. */
const isFault = ({ code }: { code: string }) => code !== 'invalid_value';

test.each(syncKinds)('whatever is odd in a %s, what is left is sound', (kind) => {
  const [record, schema] = records[kind];
  // `toBe` asks for the same object, so a record with nothing odd in it must come back uncopied.
  expect(soundRecord(kind, record)).toBe(record);
  const faults = [...oddCopies(record)].flatMap(([oddity, copy]) => {
    const sound = soundRecord(kind, copy);
    // Refusing the record altogether is a valid answer and leaves no issues. Only what is still
    // returned has to fit.
    const issues = sound ? (schema.safeParse(sound).error?.issues ?? []) : [];
    // Zod's `invalid_value` is for something outside an enum or a literal, so a status of 'odd' is
    // let pass, while a number where free text belongs is a fault.
    return issues.filter(isFault).map(({ path }) => `${oddity} leaves ${path.join('.')}`);
  });
  expect(faults).toEqual([]);
});

test('of a whole workspace only the records that cannot be drawn are missing', () => {
  const [call, message, contact] = (['call', 'message', 'contact'] as const).map(
    (kind) => records[kind][0],
  );
  const lines = [{ id: 'l', number: peer, label: '', country: 'US', voice: true, sms: true }];
  const lists = { messages: [message], contacts: [contact], conversationReads: null };
  // Of the three calls, null and the one with a time beyond any Date must go, and the full one
  // stays.
  const workspace = { lines, calls: [null, { ...call, createdAt: now * 1e6 }, call], ...lists };
  expect(soundWorkspace(workspace)).toMatchObject({ calls: [call], messages: [message] });
  // Lists alone don't make a workspace: without `lines`, which the other cases pass, the result is
  // undefined.
  expect(soundWorkspace({ calls: [] })).toBeUndefined();
});

test('what a page reads without asking is there, or is left out when it is odd', () => {
  const revision = { revision: 1, requestedAt: now };
  // Only the odd language may go. The revision around it and the rest of the call have to stay.
  const call = { ...records.call[0], transcriptRevision: { ...revision, detectedLanguage: 7 } };
  expect(soundRecord('call', call)).toEqual({ ...call, transcriptRevision: revision });

  // The order lacks `label`, `documents` and `reasons`, which must come back as empty values
  // instead of costing the order its place.
  const order = { id: 'o', number: peer, status: 'draft' };
  expect(soundWorkspace({ lines: [], portOrders: [order] })?.portOrders).toEqual([
    { ...order, label: '', documents: {}, reasons: [] },
  ]);

  const bot = { id: 'b', callId: 'c', status: 'joining', createdAt: now, platform: 'phone' };
  const { meetingBots } = soundWorkspace({ lines: [], meetingBots: [bot] })!;
  expect(meetingBots).toEqual([{ ...bot, meetingUrl: '' }]);
});

test('a field that a type has and no check names is a fault for the compiler', () => {
  // The inner check names `text` but not `at`. Should the compiler ever accept that, the directive
  // below would have nothing to expect and would itself become the error.
  const sound = recordOf<{ id: string; notes: { text: string; at?: number }[] }>({
    id: text,
    // @ts-expect-error The time is missing.
    notes: listOf(recordOf({ text })),
  });
  // The note has no `text`, so it is dropped from the list, while the record that holds it stays.
  expect(sound({ id: '1', notes: [{ at: 1 }] })).toEqual({ id: '1', notes: [] });
});

test('a list beside the records is missing when it is odd, as are its odd items and orders that are over', () => {
  const lines = [
    { id: 'l', number: peer, label: '', country: 'US', voice: true, sms: true, inbound: true },
  ];
  const order = { id: 'o', number: peer, status: 'pending' };
  const lists = ['contactLanguagePreferences', 'portOrders', 'meetingBots', 'screeningDevices'];
  const odd = Object.fromEntries(lists.map((name) => [name, null]));
  // Both of these are well formed apart from being over, so it is the status alone that removes
  // them. Of the four acquisitions passed below, only the pending one is left.
  const over = ['owned', 'released'].map((status) => ({ ...order, status }));
  expect(soundWorkspace({ lines, ...odd, numberAcquisitions: [null, order, ...over] })).toEqual({
    lines,
    numberAcquisitions: [order],
    calls: [],
    messages: [],
    contacts: [],
  });
});

test('a setting that no page could show is missing, and one with words that are new stays whole', () => {
  const odd = { senderTerms: null, callerBlockList: {}, contactGroups: { groups: null } };
  // Comparing with a workspace of nothing but lines shows that the odd settings leave no trace,
  // whatever defaults are filled in.
  expect(soundWorkspace({ lines: [], ...odd })).toEqual(soundWorkspace({ lines: [] }));

  const rule = { ...defaultContactGroups.groups[0]!.rule, incoming: 'hum' };
  const group = { ...defaultContactGroups.groups[0], rule };
  // Null and the group with nothing but an id must go. The last one is complete but for the new
  // word 'hum' in its rule, and has to come through with that word unchanged.
  const groups = [null, { id: 'a' }, group];
  expect(soundWorkspace({ lines: [], contactGroups: { groups } })).toMatchObject({
    contactGroups: { groups: [group] },
  });
});
