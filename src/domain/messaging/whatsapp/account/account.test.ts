/*
 * Takes one account through its life: pairing, linking, choosing chats, pausing, purging and
 * erasure. A small service holds the current account and a clock set by hand; commands, connection
 * reports and expiry each give a new account, which is stored for the next step, and the work
 * issued, which the tests compare. Steps therefore depend on their order. Refusals are read as
 * short outcome words, with "passed" for success.
 */
import { DeviceId } from '../../channelIds';
import { ann, bob, choir, outcome } from '../chats.fixture';
import { dayMs } from '../../../base/days';
import { thirtyDaysMs } from '../periods';
import { WhatsAppAccount } from './account';
import { WhatsAppAccountView, whatsAppAccountView } from './accountView';
import { authorizeWhatsAppChat } from './chatAuthorization';
import { changeWhatsAppAccount, WhatsAppAccountCommand } from './commands';
import {
  applyWhatsAppConnectionEvent,
  expireWhatsAppPairings,
  WhatsAppConnectionEvent,
} from './connectionEvents';
import type { WhatsAppAccountChange } from './connectionWork';
import { createWhatsAppAccount } from './creation';

const vizez = '+1555001';
const request = {
  id: 'first',
  label: 'Shop',
  accountKind: 'personal',
  consent: { version: 4, connection: true },
  vizez,
};
/**
 * The link id has to name the pairing under way: "first" is the id of the creation request, and
 * later ones take the id of the link command.
 */
const linked = (linkId = 'first', remoteAccountId = 'remote') => ({
  kind: 'linked',
  linkId,
  remoteAccountId,
  vizez,
});
/**
 * The list replaces the one before, so a chat left out is taken off and its purge falls due.
 */
const choose = (...chats: object[]) => ({
  kind: 'sync',
  policy: { mode: 'allowlist', chats },
  previewToken: 'seen',
});

/** The service around one account: it stores what each step gives, and tells the work issued. */
function service() {
  // Strict equality after parsing shows that each new account fits the schema with nothing extra
  // or changed. A step that throws never gets here, so the account stays as it was.
  const store = ({ account, operations }: WhatsAppAccountChange) => {
    expect(WhatsAppAccount.parse(account)).toStrictEqual(account);
    wa.account = account;
    return operations.map(({ action }) => action);
  };
  const wa = {
    now: 1000,
    account: createWhatsAppAccount('owner', 'wa', request, 1000).account,
    // The revision is read afresh for each command, so none fails for being stale. Tests pass an
    // id of their own where a later report has to name the command.
    command(action: object, id = 'command', runtimeMayHoldState = true) {
      const command = WhatsAppAccountCommand.parse({
        id,
        expectedRevision: wa.account.revision,
        action,
      });
      return store(
        changeWhatsAppAccount(
          wa.account,
          command,
          wa.now,
          [DeviceId.parse('tablet')],
          runtimeMayHoldState,
        ),
      );
    },
    report(update: object, epoch?: number): object[] {
      const { device } = wa.account;
      // The epoch comes after the spread so that a test can override it and play a late report
      // from an earlier pairing.
      const event = WhatsAppConnectionEvent.parse({
        id: 'event',
        accountId: 'wa',
        ...device,
        epoch: epoch ?? device.epoch,
        update,
      });
      // The last argument lists remote accounts linked elsewhere, so linking to "taken" is
      // refused.
      return store(applyWhatsAppConnectionEvent(wa.account, event, wa.now, ['taken']));
    },
    // Call this only once a pairing has run out; before that the step gives undefined, which can't
    // be stored.
    expire: () => store(expireWhatsAppPairings(wa.account, wa.now)!),
    view: (): WhatsAppAccountView => whatsAppAccountView(wa.account, wa.now),
    // Passes the current epoch and policy revision, so the answer depends on the chat and the
    // account's state alone.
    syncs: (chat: typeof ann): string =>
      outcome(() =>
        authorizeWhatsAppChat(wa.account, wa.account.device.epoch, wa.account.policyRevision, chat),
      ),
  };
  return wa;
}

function linkedService() {
  const wa = service();
  wa.report(linked());
  wa.command(choose(ann, bob));
  return wa;
}

test('an account is paired, linked and syncs the two chats chosen', () => {
  const wa = service();
  expect(wa.account).toMatchObject({ revision: 1, device: { epoch: 2 } });
  const challenge = { method: 'pairing-code', code: 'ABCD1234' };
  const offer = (expiresAt: number) =>
    wa.report({ kind: 'challenge', linkId: 'first', expiresAt, challenge });
  // The pairing made at 1000 runs out at 301,000, so a challenge lasting one longer is refused.
  expect(outcome(() => offer(301_001))).toBe('invalid');
  offer(61_000);
  expect(wa.view()).toMatchObject({
    status: 'syncing',
    device: { pairing: { challenge, expiresAt: 61_000 } },
    next: { afterSuccess: 'choose-chats' },
  });

  // The refusal leaves the pairing open, and the next report can still link with the same id.
  expect(outcome(() => wa.report(linked('first', 'taken')))).toBe('already-linked');
  wa.report(linked());
  expect(wa.command(choose(ann, bob))).toEqual([
    { kind: 'scope', changeId: 'command', liveDeadlineAt: 1000 + dayMs },
  ]);
  expect(wa.view()).toMatchObject({ status: 'linked', device: { epoch: 2 } });
  // The record has no place for the owner or the remote identity.
  expect(WhatsAppAccountView.parse(wa.view())).toStrictEqual(wa.view());
  expect([ann, bob, choir].map(wa.syncs)).toEqual(['passed', 'passed', 'conflict']);
});

test.each([{ consent: { version: 3, connection: true } }, { vizez: undefined }, { extra: 1 }])(
  'creating with %j is refused',
  (change) => {
    expect(outcome(() => createWhatsAppAccount('owner', 'wa', { ...request, ...change }, 0))).toBe(
      'invalid',
    );
  },
);

test('a pairing that runs out shows so at once, and links nothing any more', () => {
  const wa = service();
  // The deadline itself counts as expired: at 300,999 there is nothing to do, at 301,000 the
  // pairing is over.
  wa.now = 300_999;
  expect(expireWhatsAppPairings(wa.account, wa.now)).toBeUndefined();
  wa.now = 301_000;
  // The view goes by the clock, as the expiry step hasn't stored anything yet. The link report
  // below is refused for the same reason.
  expect(wa.view()).toMatchObject({
    status: 'needs-attention',
    device: { attention: { reason: 'pairing-expired' } },
  });
  expect(outcome(() => wa.report(linked()))).toBe('conflict');
  expect(wa.expire()).toEqual([{ kind: 'cancel-link' }]);
  wa.command({ kind: 'link', method: 'qr' }, 'second');
  // The link id is right, but epoch 2 belongs to the first pairing, so the report comes too late.
  expect(outcome(() => wa.report(linked('second'), 2))).toBe('conflict');
  wa.report(linked('second'));
  expect(wa.view().status).toBe('linked');
});

test('a relink to another WhatsApp account stops until it is reviewed', () => {
  const wa = linkedService();
  const link = () => wa.command({ kind: 'link', method: 'qr' }, 'again');
  // A linked account that works can't be paired again; signing out opens the way.
  expect(outcome(link)).toBe('review-required');
  wa.report({ kind: 'attention', reason: 'signed-out' });
  link();
  // Another identity isn't thrown back as an error: the report is stored and issues a pause, and a
  // new link waits for the review.
  expect(wa.report(linked('again', 'somebody else'))).toEqual([{ kind: 'pause' }]);
  expect([wa.account.device.attention?.reason, outcome(link)]).toEqual([
    'identity-mismatch',
    'review-required',
  ]);
  wa.report({ kind: 'reviewed' });
  expect(link()).toMatchObject([{ kind: 'pair', purpose: 'relink' }]);
});

test('what was stopped resumes only after its review', () => {
  const wa = linkedService();
  const resume = () => wa.command({ kind: 'resume' });
  // Throttled calls stop only the calls, so the chat still syncs.
  wa.report({ kind: 'attention', reason: 'throttled', capability: 'calls' });
  expect([wa.view().works.calls, wa.syncs(ann), outcome(resume)]).toEqual([
    false,
    'passed',
    'review-required',
  ]);
  wa.report({ kind: 'reviewed', capability: 'calls' });
  // The review alone restarts nothing; it only lets this command through.
  expect(resume()).toEqual([{ kind: 'capability', capability: 'calls', operation: 'resume' }]);

  wa.report({ kind: 'attention', reason: 'provider-warning' });
  // The owner's own pause on top of the warning doesn't lift the need for a review.
  wa.command({ kind: 'pause' });
  expect([wa.syncs(ann), outcome(resume)]).toEqual(['conflict', 'review-required']);
  wa.report({ kind: 'reviewed' });
  expect([resume(), wa.view().status]).toEqual([[{ kind: 'resume' }], 'linked']);
});

test('a chat taken off the list and put back waits for its purge', () => {
  const wa = linkedService();
  // The command's id becomes the id of the purge, which the purge report below has to quote.
  wa.command(choose(ann), 'narrow');
  wa.command(choose(ann, bob));
  expect([ann, bob].map(wa.syncs)).toEqual(['passed', 'conflict']);
  const purged = (backupExpiryAt: number) =>
    wa.report({ kind: 'scope-purged', changeId: 'narrow', liveDeletedAt: 1000, backupExpiryAt });
  // The backups may last thirty days from the deletion at 1000, and one more is invalid.
  expect(outcome(() => purged(1001 + thirtyDaysMs))).toBe('invalid');
  purged(1000 + thirtyDaysMs);
  expect([wa.syncs(bob), wa.account.scopeErasure?.liveDeletedAt]).toEqual(['passed', 1000]);
});

test('no more than sixteen purges wait', () => {
  const wa = linkedService();
  // Each round puts bob back and takes him off again, which leaves one more purge owed.
  const narrow = () => {
    wa.command(choose(ann, bob));
    wa.command(choose(ann));
  };
  // The slice keeps rounds sixteen and seventeen, the last that fits and the first that doesn't.
  expect(Array.from({ length: 17 }, () => outcome(narrow)).slice(15)).toEqual([
    'passed',
    'capacity',
  ]);
});

test('an unlink keeps the deadline of a purge still owed, and ends with the key destroyed', () => {
  const wa = linkedService();
  wa.command(choose(ann), 'owed');
  wa.now = 5000;
  // The purge owed since 1000 sets the deadline, so it is 1000 plus a day and not 5000 plus a day.
  expect(wa.command({ kind: 'unlink' })).toMatchObject([
    { kind: 'unlink', liveDeadlineAt: 1000 + dayMs },
  ]);
  expect([
    outcome(() => wa.command({ kind: 'pause' })),
    outcome(() => wa.report({ kind: 'runtime-restarted' })),
    wa.syncs(ann),
  ]).toEqual(['revoked', 'revoked', 'revoked']);

  const backupExpiryAt = 5000 + thirtyDaysMs;
  const erased = () =>
    wa.report({
      kind: 'erased',
      runtimeStoppedAt: 5000,
      liveStateDeletedAt: 5000,
      backupExpiryAt,
      providerRevocation: 'unknown',
    });
  erased();
  // Whether WhatsApp dropped the device is unknown here, so the view tells the owner to remove it
  // by hand.
  expect(wa.view().device.removeInWhatsApp).toMatch(/^Remove Chrome/);
  wa.report({ kind: 'provider-revoked' });
  expect(outcome(erased)).toBe('conflict');
  // The tablet was passed in with the unlink command, and its erasure clears it from the pending
  // devices.
  wa.report({ kind: 'device-erased', deviceId: 'tablet' });
  const expired = () =>
    wa.report({ kind: 'backups-expired', at: wa.now, allKeyCopiesDestroyed: true });
  // The clock still stands at 5000, before the backups expire, so their end can't be reported yet.
  expect(outcome(expired)).toBe('invalid');
  wa.now = backupExpiryAt;
  expired();
  // The erasure at 5000 also settled the owed purge, though no purge report ever came for it.
  expect(wa.account.deletion).toMatchObject({
    priorPurges: [{ id: 'owed', liveDeletedAt: 5000 }],
    pendingDeviceIds: [],
    keyDestroyedAt: backupExpiryAt,
  });
  expect([wa.account.vizez, wa.account.device.remoteAccountId]).toEqual([undefined, undefined]);
});

test('an account that nothing ever knew is erased at once', () => {
  const wa = service();
  // False says that no runtime can hold state, so there is no work to issue and the deletion is
  // dated now, 1000.
  expect(wa.command({ kind: 'unlink' }, 'unlink', false)).toEqual([]);
  expect(wa.account.deletion).toMatchObject({
    providerRevocation: 'not-required',
    liveStateDeletedAt: 1000,
  });
});
