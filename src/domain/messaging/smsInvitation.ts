/*
 * Issues invitations under a given code and later decides whether one may still be opened.
 * `prepareSmsInvitation` checks the account and line and builds the record, `smsInvitationShare`
 * derives what the owner passes on, and `resolveSmsInvitation` holds the record against the line's
 * present assignment before it shows the public fields. Nothing here looks up or stores records or
 * reads the clock: callers pass in the code, the time and what they found. The schemas share the
 * field rules of `SmsInvitationPublic`, so a changed limit reaches all three.
 */
import { z } from 'zod';
import { dayMs } from '../base/days';
import { textLimit } from '../base/textLimit';

import { vizezPolicyUrls } from '../accounts/policyPages';
import { E164Number } from '../base/e164';
import { decode } from '../base/record';
import { taggedError } from '../base/taggedError';
import { formatSmsInvitationCode, SmsInvitationCode } from './smsInvitationCode';

/** The version of what the invitation asks a person to do. */
export const smsRecipientCtaVersion = '2026-11-08';
export const smsInvitationLifetimeMs = 7 * dayMs;

const Time = z.int().min(0);

/** What anyone with the code may see. */
export const SmsInvitationPublic = z.object({
  senderName: z
    .string()
    .min(1)
    .check(textLimit(80))
    .regex(/^\P{Cc}+$/u),
  number: E164Number,
  expiresAt: Time,
  ctaVersion: z.literal(smsRecipientCtaVersion),
});
export type SmsInvitationPublic = z.infer<typeof SmsInvitationPublic>;

/** Asks a person to text a line first, so that its owner may answer. */
export const SmsInvitation = z.object({
  code: SmsInvitationCode,
  ownerAccountId: z.string().min(1),
  lineId: z.string().min(1),
  number: SmsInvitationPublic.shape.number,
  senderName: SmsInvitationPublic.shape.senderName,
  createdAt: Time,
  expiresAt: Time,
  ctaVersion: SmsInvitationPublic.shape.ctaVersion,
});
export type SmsInvitation = z.infer<typeof SmsInvitation>;

/** What the owner gets to pass on. */
export const SmsInvitationShare = SmsInvitationPublic.extend({
  code: SmsInvitationCode,
  url: z.string(),
});
export type SmsInvitationShare = z.infer<typeof SmsInvitationShare>;

/**
 * `status` follows HTTP: 401 without an account, 403 for the line, 400 for input that doesn't
 * decode, 404 when an invitation can't be opened.
 */
export class SmsInvitationRejected extends taggedError('SmsInvitationRejected')<{
  status: number;
  message: string;
}> {}

/**
 * Names the fields one by one, so the account and line ids stay behind, and a field added to
 * `SmsInvitation` later isn't shown until it is listed here.
 */
function publicView(invitation: SmsInvitation): SmsInvitationPublic {
  const { senderName, number, expiresAt, ctaVersion } = invitation;
  return { senderName, number, expiresAt, ctaVersion };
}

export function smsInvitationShare(invitation: SmsInvitation): SmsInvitationShare {
  const { code } = invitation;
  // The link carries the grouped form, such as ABCD-EFGH-JKLM. `SmsInvitationCode` doesn't match
  // hyphens, so they have to come out, as `normalizeSmsInvitationCode` does, before the code is
  // checked.
  const url = `${vizezPolicyUrls.sms}?code=${formatSmsInvitationCode(code)}`;
  return { ...publicView(invitation), code, url };
}

export interface SmsInvitationIssue {
  ownerAccountId?: string;
  line?: { id: string; number: string; sms: boolean; status?: string };
  senderName: string;
  code: string;
  now: number;
}

/**
 * The checks run from account to line to name, and the first that fails decides the answer: a
 * missing line is reported even when the name is empty too.
 */
export function prepareSmsInvitation(request: SmsInvitationIssue): SmsInvitation {
  const { ownerAccountId, line, senderName, code, now } = request;
  if (!ownerAccountId) {
    throw new SmsInvitationRejected({
      status: 401,
      message: 'Sign in to share your invitation.',
    });
  }
  // A line without a `status` counts as active; one that has a status must say `active`.
  if (!line?.sms || (line.status !== undefined && line.status !== 'active')) {
    throw new SmsInvitationRejected({
      status: 403,
      message: 'Choose an active messaging line assigned to you.',
    });
  }
  // Trimming comes before the schema check, so a name of spaces turns into an empty one and is
  // refused, and the 80 characters are counted without the outer spaces.
  const invitation = decode(SmsInvitation, {
    code,
    ownerAccountId,
    lineId: line.id,
    number: line.number,
    senderName: senderName.trim(),
    createdAt: now,
    expiresAt: now + smsInvitationLifetimeMs,
    ctaVersion: smsRecipientCtaVersion,
  });
  if (!invitation) {
    throw new SmsInvitationRejected({
      status: 400,
      message: 'Enter the name you want to share (1–80 characters).',
    });
  }
  return invitation;
}

/**
 * Both records are optional so that a lookup that found nothing can be passed on as it is, and
 * gets the usual refusal.
 */
export interface SmsInvitationLookup {
  invitation?: SmsInvitation;
  /** Who has the invitation's line at present. */
  assignment?: {
    /** The line's id. */
    id: string;
    ownerAccountId: string;
    number: string;
    sms: boolean;
    startsAt: number;
    endsAt: number | null;
  };
  now: number;
}

/** An unknown code, an old one and one whose line changed hands get the same answer. */
export function resolveSmsInvitation(request: SmsInvitationLookup): SmsInvitationPublic {
  // The invitation is open from `createdAt` up to but not including `expiresAt`. The assignment
  // must match in line, owner and number, because a line may keep its id while its owner or number
  // changes. An assignment with any end time is refused, even if that time is still ahead.
  const { invitation, assignment, now } = request;
  if (
    !invitation ||
    now < invitation.createdAt ||
    now >= invitation.expiresAt ||
    !assignment?.sms ||
    assignment.id !== invitation.lineId ||
    assignment.ownerAccountId !== invitation.ownerAccountId ||
    assignment.number !== invitation.number ||
    assignment.startsAt > now ||
    assignment.endsAt !== null
  ) {
    throw new SmsInvitationRejected({
      status: 404,
      message: 'That invitation is unavailable. Ask the sender for a new code.',
    });
  }
  return publicView(invitation);
}
