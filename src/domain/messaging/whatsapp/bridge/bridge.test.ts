/*
 * Drives one hosted connection through leases, a scope change, a pause and a revocation, and
 * checks who may still act for it afterwards. The shared values build on one another: a connection
 * is created, runtime "a" takes its lease, and the claims and the snapshot lease are cut from that
 * leased connection. A transition returns a new connection, so the tests can start from the same
 * values without resetting them. Refusals are read through `outcome`, which turns an error into
 * its reason, so the tables compare plain strings.
 */
import { ann, bob, choir, outcome } from '../chats.fixture';
import { dayMs } from '../../../base/days';
import { thirtyDaysMs } from '../periods';
import {
  accountKeyBinding,
  authorizeAccountContentKey,
  authorizeAccountProtocolKey,
} from './accountKeys';
import { admitBridgeEvent } from './admission';
import { HostedBridgeCommand, type HostedBridgeConnection } from './connection';
import {
  createHostedBridge,
  recordBridgeRuntimeErasure,
  transitionHostedBridge,
} from './connectionChanges';
import { ProtocolSnapshotLease, validateProtocolLeaseChange } from './protocolSnapshot';
import { authorizeBridgeRuntime, BridgeRuntimeClaims } from './runtimeClaims';
import { defaultChannelSyncScope } from './syncScope';

/**
 * Well above zero, so that times a week back stay positive and the consent given at 0 lies in the
 * past.
 */
const now = 100 * dayMs;
/**
 * Lists the choir while `groups` stays false from the default, so a listed group is still excluded
 * until a case turns groups on.
 */
const scope = { ...defaultChannelSyncScope, allowlist: [ann, choir] };
const ids = { connectionId: 'connection', channelId: 'channel', accountId: 'wa' };
const created = createHostedBridge(
  'owner',
  {
    ...ids,
    accepted: true,
    disclosureVersion: 4,
    contentKey: { reference: 'key', version: 1 },
    scope,
  },
  0,
);

/**
 * Sends the connection's own revision as the expected one, so a "conflict" seen through this
 * helper comes from the connection's state, not from a stale command.
 */
function after(connection: HostedBridgeConnection, action: object, at = now) {
  return transitionHostedBridge(
    connection,
    HostedBridgeCommand.parse({ id: 'command', expectedRevision: connection.revision, action }),
    at,
  );
}

/**
 * The lease id follows from the runtime id alone. When "a" asks again it gets the same id, and
 * only the times tell the renewed lease from the earlier one.
 */
const lease = (runtimeId: string) => ({ kind: 'lease', runtimeId, leaseId: `lease-${runtimeId}` });
/**
 * Granted at `now`, so it runs out at now + 60,000. The grant raises the revision to 2 but leaves
 * the session epoch and the scope revision at 1.
 */
const leased = after(created, lease('a'));
/**
 * Parsing the whole connection is enough, since zod drops the fields that the claims don't
 * declare.
 */
const claims = BridgeRuntimeClaims.parse({ ...leased, audience: 'zerozozadir-whatsapp-ingress' });
/**
 * The lease calls its id `id`, which this schema drops, so `leaseId` is given by hand, as is
 * `generation`, which a connection doesn't have.
 */
const snapshot = ProtocolSnapshotLease.parse({
  ...leased,
  ...leased.lease,
  ...accountKeyBinding(leased),
  leaseId: 'lease-a',
  generation: 1,
});

/**
 * Passes the privacy checks as it stands, so a case that alters one field is refused for that
 * field.
 */
const privacy = {
  state: 'ready',
  archived: false,
  locked: false,
  isContact: true,
  visibility: { kind: 'regular' },
};
const about = { thread: ann, privacy, occurredAt: now, messageId: 'message', senderId: ann.id };
const picture = {
  ...about,
  kind: 'message-upsert',
  direction: 'incoming',
  sentAt: now,
  body: { kind: 'media', mediaId: 'media', contentType: 'image/png' },
};

/**
 * `admit` spreads each part last over its own defaults. A case therefore replaces whole top-level
 * fields and merges nothing below them, which is why `seen` and `scoped` spell out the full
 * privacy and scope.
 */
type Changes = { context?: object; envelope?: object; event?: object };

/** Runtime "a" reports a picture from Ann, as it knew the connection when it took its lease. */
function admit({ context, envelope, event }: Changes, connection = leased) {
  // A connection that has lost its lease falls back on the first one, so that the refusal comes
  // from its epoch or state and not from an absent lease.
  const { runtimeId, ...held } = (connection.lease ?? leased.lease)!;
  // The conversation below takes its thread from here too, so a case that changes the thread keeps
  // event and conversation in agreement.
  const reported = { ...picture, ...event };
  const source = {
    kind: 'whatsapp',
    connectedAccountId: 'wa',
    accountKind: 'personal',
    custody: { kind: 'hosted' },
  };
  // The context follows the given connection, while the envelope stays at epoch 1, scope revision
  // 1 and "lease-a". After a scope change the connection is at epoch 2 and revision 2, and the
  // runtime's report no longer fits it.
  return admitBridgeEvent(
    {
      authenticatedOwnerId: 'owner',
      connectionOwnerId: connection.ownerId,
      channel: { version: 2, id: 'channel', source },
      conversation: {
        version: 2,
        id: 'chat',
        channelId: 'channel',
        thread: reported.thread,
        participantIds: [],
      },
      connectionId: connection.connectionId,
      sessionEpoch: connection.sessionEpoch,
      scopeRevision: connection.scopeRevision,
      lease: held,
      execution: { kind: 'hosted' },
      consent: { kind: 'hosted', ...connection.consent },
      state: connection.state,
      scope: connection.scope,
      now,
      ...context,
    },
    {
      version: 2,
      connectionId: 'connection',
      sessionEpoch: 1,
      leaseId: 'lease-a',
      scopeRevision: 1,
      remoteEventId: 'event',
      conversationId: 'chat',
      origin: 'live',
      event: reported,
      ...envelope,
    },
  );
}

test('a runtime works under its lease until the scope changes, and a revocation leaves only the erasure', () => {
  // The order matters to the lists below: claims, protocol key, content key, admission.
  const works = (connection: HostedBridgeConnection) =>
    [
      () => authorizeBridgeRuntime(claims, connection, now),
      () => authorizeAccountProtocolKey('owner', connection, snapshot, now),
      () => authorizeAccountContentKey('owner', connection, snapshot),
      () => admit({}, connection),
    ].map(outcome);
  expect(works(leased)).toEqual(['passed', 'passed', 'passed', 'passed']);
  // Media is off in this scope, which doesn't refuse the picture but replaces its body with the
  // omitted-media marker.
  expect(admit({})).toEqual({
    retainUntil: now + thirtyDaysMs,
    envelope: expect.objectContaining({ event: { ...picture, body: { kind: 'omitted-media' } } }),
  });
  // The lease of "a" ends at now + 60,000. One millisecond earlier it still keeps "b" out; at that
  // very moment it no longer does.
  expect([59_999, 60_000].map((ms) => outcome(() => after(leased, lease('b'), now + ms)))).toEqual([
    'lease-held',
    'passed',
  ]);
  // A renewal by the same runtime moves both times by a millisecond, and that is enough to shut
  // out the claims and the snapshot of the earlier lease.
  expect(works(after(leased, lease('a'), now + 1)).slice(0, 2)).toEqual([
    'BridgeRuntimeUnauthorized',
    'fenced',
  ]);

  // The change drops the lease and moves the epoch from 1 to 2. Only the content key outlives
  // that; it takes a revocation to withdraw it.
  const narrowed = after(leased, { kind: 'scope', scope: defaultChannelSyncScope });
  expect(works(narrowed)).toEqual(['BridgeRuntimeUnauthorized', 'fenced', 'passed', 'session']);

  const revoked = after(narrowed, { kind: 'revoke' });
  expect(works(revoked)).toEqual(['BridgeRuntimeUnauthorized', 'fenced', 'fenced', 'state']);
  // The revoked state is tested before the allowed starting states, hence "revoked" and not
  // "conflict".
  expect(outcome(() => after(revoked, { kind: 'retry' }))).toBe('revoked');
  const erase = (connection: HostedBridgeConnection, kept: number) =>
    recordBridgeRuntimeErasure(connection, {
      liveStateDeleted: true,
      runtimeStoppedAt: now,
      liveStateDeletedAt: now,
      backupExpiryAt: now + kept,
    });
  // The narrowed connection was never revoked, so even a good report conflicts with it. The
  // revoked one needs the full thirty days, and a millisecond less is invalid.
  expect([
    outcome(() => erase(narrowed, thirtyDaysMs)),
    outcome(() => erase(revoked, thirtyDaysMs - 1)),
  ]).toEqual(['conflict', 'invalid']);
  expect(erase(revoked, thirtyDaysMs).deletion).toMatchObject({
    keyAccessRevokedAt: now,
    backupExpiryAt: now + thirtyDaysMs,
  });
});

test('a paused connection goes on only by a resume, which sets its history', () => {
  const paused = after(leased, { kind: 'pause' });
  expect(
    [{ kind: 'restart' }, { kind: 'retry' }, lease('a')].map((action) =>
      outcome(() => after(paused, action)),
    ),
  ).toEqual(['conflict', 'conflict', 'conflict']);
  const history = { kind: 'none' };
  // The pause takes the epoch from 1 to 2 and the resume to 3. Only the resume counts as a scope
  // change, so the scope revision rises once, and only the history differs in the scope.
  expect(after(paused, { kind: 'resume', history })).toMatchObject({
    state: 'active',
    sessionEpoch: 3,
    scopeRevision: 2,
    scope: { ...scope, history },
  });
});

const seen = (change: object) => ({ event: { privacy: { ...privacy, ...change } } });
const scoped = (change: object) => ({ scope: { ...scope, ...change } });
/**
 * Replaces the envelope's whole event, because a change through `event` would leave the picture's
 * body and direction in it.
 */
const deletion = { envelope: { event: { ...about, kind: 'message-delete' } } };
/**
 * Denies Ann's chat but names one message kept from it. The deletion above is about "message", so
 * it passes only when that is the one named.
 */
const kept = (messageId: string) => ({
  ...scoped({ denylist: [ann] }),
  retainedTarget: { conversationId: 'chat', thread: ann, messageId },
});

// Each row gives a name, the expected outcome and the changes to a picture that would otherwise be
// admitted. The limits are tested from both sides: the lease ends at now + 60,000 and needs more
// than 5,000 ms left, so now + 54,999 passes and now + 55,000 doesn't. A message exactly seven
// days old still passes, and one a millisecond older is history.
test.each<[string, string, Changes]>([
  ['an unknown field', 'invalid', { envelope: { extra: 1 } }],
  ['another owner', 'identity', { context: { authenticatedOwnerId: 'other' } }],
  ['another conversation', 'identity', { envelope: { conversationId: 'other' } }],
  ['another scope revision', 'scope', { envelope: { scopeRevision: 2 } }],
  ['another lease', 'lease', { envelope: { leaseId: 'other' } }],
  ['5,001 ms of the lease left', 'passed', { context: { now: now + 54_999 } }],
  ['5,000 ms of the lease left', 'lease', { context: { now: now + 55_000 } }],
  [
    'a runtime on a device',
    'custody',
    { context: { execution: { kind: 'on-device', deviceId: 'tablet' } } },
  ],
  [
    'a revoked consent',
    'consent',
    { context: { consent: { kind: 'hosted', ...leased.consent, revokedAt: 1 } } },
  ],
  ['unknown privacy', 'privacy', { event: { privacy: { state: 'unknown' } } }],
  ['a locked chat', 'excluded', seen({ locked: true })],
  ['a picture to view once', 'excluded', seen({ visibility: { kind: 'view-once' } })],
  [
    'a message that has disappeared',
    'expired',
    seen({ visibility: { kind: 'disappearing', expiresAt: now } }),
  ],
  ['a chat that was not chosen', 'excluded', { event: { thread: bob } }],
  [
    'a contact, when all are chosen',
    'passed',
    { event: { thread: bob }, context: scoped({ mode: 'nonArchivedContacts' }) },
  ],
  ['a listed group without groups', 'excluded', { event: { thread: choir } }],
  ['a listed group', 'passed', { event: { thread: choir }, context: scoped({ groups: true }) }],
  ['a message of seven days', 'passed', { event: { sentAt: now - 7 * dayMs } }],
  ['an older message', 'history', { event: { sentAt: now - 7 * dayMs - 1 } }],
  [
    'unwanted history',
    'history',
    { envelope: { origin: 'history' }, context: scoped({ history: { kind: 'none' } }) },
  ],
  [
    'the deletion of a kept message in a denied chat',
    'passed',
    { ...deletion, context: kept('message') },
  ],
  ['the deletion of another', 'excluded', { ...deletion, context: kept('other') }],
])('%s: %s', (_, expected, changes) => {
  expect(outcome(() => admit(changes))).toBe(expected);
});

// The first row is a renewal and the fourth a takeover. The second would move the expiry back from
// now + 60,000, and the third changes the key. The last two are takeovers that lack a higher epoch
// or another runtime.
test.each([
  [{ issuedAt: now + 1, expiresAt: now + 60_001 }, 'passed'],
  [{ expiresAt: now + 59_999 }, 'fenced'],
  [{ keyVersion: 2 }, 'fenced'],
  [{ generation: 2, runtimeId: 'b', sessionEpoch: 2 }, 'passed'],
  [{ generation: 2, runtimeId: 'b' }, 'fenced'],
  [{ generation: 2, sessionEpoch: 2 }, 'fenced'],
])('a snapshot lease changed by %j: %s', (change, expected) => {
  // Judged at now + 1, because a lease issued at now + 1 isn't usable any earlier.
  expect(
    outcome(() => validateProtocolLeaseChange({ ...snapshot, ...change }, snapshot, now + 1)),
  ).toBe(expected);
});
