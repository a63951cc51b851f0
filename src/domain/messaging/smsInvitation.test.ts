/*
 * Follows an invitation from its code to its opening. One invitation, issued at time 1000, is
 * built at the top and shared by the sharing and opening tests; the refusal tables each override a
 * few fields of a valid request and expect the matching error.
 */
import { line } from './messageRecord.fixture';
import {
  prepareSmsInvitation,
  resolveSmsInvitation,
  smsInvitationLifetimeMs,
  smsInvitationShare,
} from './smsInvitation';
import {
  formatSmsInvitationCode,
  newSmsInvitationCode,
  normalizeSmsInvitationCode,
  SmsInvitationCode,
} from './smsInvitationCode';

const code = 'ABCDEFGHJKLM';
/**
 * The spaces around the name are there to be trimmed: `shown` below expects `Ada`.
 */
const issue = {
  ownerAccountId: 'owner-1',
  line: { id: 'line-1', number: line, sms: true },
  senderName: ' Ada ',
  code,
  now: 1000,
};
const invitation = prepareSmsInvitation(issue);
const shown = {
  senderName: 'Ada',
  number: line,
  expiresAt: 1000 + smsInvitationLifetimeMs,
  ctaVersion: '2026-11-08',
};

test('codes are made of bytes, read as typed and shown in groups', () => {
  // A byte picks a character by its remainder modulo 32: 0 and 32 give A, 31 and 255 give 9.
  expect(newSmsInvitationCode(Uint8Array.from([0, 31, 32, 255]))).toBe('A9A9');
  expect(SmsInvitationCode.safeParse(newSmsInvitationCode()).success).toBe(true);
  // The second dash is an en dash, so the reader must accept more than the plain hyphen.
  expect(normalizeSmsInvitationCode(' abcd-efgh – jklm\n')).toBe(code);
  expect(formatSmsInvitationCode(code)).toBe('ABCD-EFGH-JKLM');
  expect(formatSmsInvitationCode('')).toBe('');
});

test('what is shared tells neither the owner nor the line', () => {
  const share = smsInvitationShare(invitation);
  // `toEqual` fails on extra keys, so an owner or line id that slipped into the share would show
  // up here.
  expect(share).toEqual({
    ...shown,
    code,
    url: expect.stringMatching(/^https:\/\/[^/]+\/sms\?code=ABCD-EFGH-JKLM$/),
  });
});

const line403 = { status: 403, message: 'Choose an active messaging line assigned to you.' };
const name400 = { status: 400, message: 'Enter the name you want to share (1–80 characters).' };

// The second row breaks both the line and the name and gets the line's refusal, which fixes the
// order of the checks. The tab in the last row sits inside the name, where trimming can't remove
// it.
test.each([
  [{ ownerAccountId: '' }, { status: 401, message: 'Sign in to share your invitation.' }],
  [{ line: undefined, senderName: '' }, line403],
  [{ line: { ...issue.line, sms: false } }, line403],
  [{ line: { ...issue.line, status: 'released' } }, line403],
  [{ senderName: '  ' }, name400],
  [{ senderName: 'x'.repeat(81) }, name400],
  [{ senderName: 'A\tda' }, name400],
])('an invitation with %j is refused', (fields, refusal) => {
  expect(() => prepareSmsInvitation({ ...issue, ...fields })).toThrow(
    expect.objectContaining(refusal),
  );
});

test('the longest name and an active line are fine', () => {
  const fields = { senderName: 'x'.repeat(80), line: { ...issue.line, status: 'active' } };
  expect(prepareSmsInvitation({ ...issue, ...fields }).senderName).toHaveLength(80);
});

describe('opening an invitation', () => {
  const assignment = {
    id: 'line-1',
    ownerAccountId: 'owner-1',
    number: line,
    sms: true,
    startsAt: 0,
    endsAt: null,
  };
  // One millisecond before expiry, the last moment at which the invitation still opens.
  const lookup = { invitation, assignment, now: invitation.expiresAt - 1 };

  test('shows the public part until the last moment', () => {
    expect(resolveSmsInvitation(lookup)).toEqual(shown);
  });

  // Expiry itself is already too late, and 999 is just before the creation time 1000. An
  // assignment that starts at `expiresAt` begins one millisecond after the lookup's `now`. Every
  // row gets the same answer, so the reply doesn't tell which check failed.
  test.each([
    { now: invitation.expiresAt },
    { now: 999 },
    { invitation: undefined },
    { assignment: undefined },
    { assignment: { ...assignment, id: 'line-2' } },
    { assignment: { ...assignment, ownerAccountId: 'owner-2' } },
    { assignment: { ...assignment, number: '+14155550111' } },
    { assignment: { ...assignment, sms: false } },
    { assignment: { ...assignment, startsAt: invitation.expiresAt } },
    { assignment: { ...assignment, endsAt: 5 } },
  ])('is refused with %j', (fields) => {
    expect(() => resolveSmsInvitation({ ...lookup, ...fields })).toThrow(
      expect.objectContaining({
        status: 404,
        message: 'That invitation is unavailable. Ask the sender for a new code.',
      }),
    );
  });
});
