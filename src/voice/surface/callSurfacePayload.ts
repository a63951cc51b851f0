/*
 * Turns call records into the one card shown outside the app. A call is chosen first, and its
 * request, stage and actions are worked out for the given actor; the fields for line, account and
 * transcript are then merged in, and those without a value removed. Two further functions derive a
 * new card from an existing one, when the call is done or a reply is on its way. No state is kept
 * here, but the text for "not now" depends on the time of building.
 */
import {
  callerHandledWhenAway,
  formatVizezNumber,
  notNowOutcome,
  type ContactGroups,
  type LiveCallRecord,
  type OwnerAvailability,
  type WorkspaceLine,
} from '@/domain';
import type { CallSurfacePayload, CallSurfaceTurn } from '@/native';
import { accountMark, callClockTiming, firstName, lineMark } from '@/presentation';
import { avatarIdentity } from '@/ui';
import { accountTileFill, avatarHueIndex } from '@/ui/hues';
import {
  assistantTakesReplies,
  callSurfaceHandledBy,
  chooseSurfaceCall,
  surfaceActions,
  surfaceReplies,
  surfaceRequest,
  surfaceStage,
} from './surfaceCall';
import { callSurfaceOutcome, shortSummary, surfaceTurns } from './surfaceTexts';

export type CallSurfaceInput = {
  calls: readonly LiveCallRecord[];
  /**
   * Preferred over newer calls, but not over one that needs the actor.
   */
  activeCallId?: string;
  /** "owner", or the membership id in a shared account. */
  actor: string;
  lines: readonly WorkspaceLine[];
  /** The shared account that is shown. */
  account?: { id: string; name: string };
  /**
   * The first group that lists the call's destination in exactly the same form gives the label.
   */
  groups?: readonly { name: string; numbers: readonly string[] }[];
  /**
   * Without it an incoming call gets no "not now" text; an outgoing one still does.
   */
  handling?: { contactGroups?: ContactGroups; availability?: OwnerAvailability };
};

/**
 * Keyed by the glyph of the line's mark. A glyph that isn't listed here becomes "other".
 */
const lineKinds: Partial<Record<string, CallSurfacePayload['lineKind']>> = {
  work: 'work',
  home: 'personal',
  shopping_bag: 'public',
  flight: 'travel',
};

/** The card outside the app for the assistant's call that matters most now; null for none. */
export function callSurfacePayload(input: CallSurfaceInput): CallSurfacePayload | null {
  const { actor } = input;
  const call = chooseSurfaceCall(input.calls, actor, input.activeCallId);
  if (!call) return null;

  const request = surfaceRequest(call, actor);
  const actions = surfaceActions(call, actor);
  // A blank name falls back to the number, and "Caller" stands in when that is empty too.
  const callerName = formatVizezNumber(call.name.trim() || call.destination) || 'Caller';
  // Null initials mean that the caller is known by number only. That decides the "#", the
  // unknownCaller flag, the name before the quote and the "not now" text.
  const { initials, key } = avatarIdentity(callerName);
  // A waiting request has the actions notNow, listen and join, without "reply:0", so the replies
  // need this second condition to be offered there.
  const offersReplies = actions.includes('reply:0') || (request && assistantTakesReplies(call));
  // The reason of a waiting request goes before that of a takeover. An empty text is turned into
  // undefined so that its field is dropped.
  return withoutAbsent({
    callId: call.id,
    requestId: request?.id,
    callerName,
    handledBy: callSurfaceHandledBy(call),
    stage: surfaceStage(call, actor),
    summary: shortSummary(request?.reason || call.takeover?.reason || '') || undefined,
    startedAt: callClockTiming(call).startedAt,
    actions,
    ...lineFields(input.lines.find(({ id }) => id === call.lineId)),
    ...accountFields(input.account),
    ...transcriptFields(call, initials ? `${firstName(callerName)}: ` : ''),
    callerInitials: initials ?? '#',
    ...(initials ? { avatarTone: avatarHueIndex(key) } : { unknownCaller: true }),
    groupLabel: input.groups?.find(({ numbers }) => numbers.includes(call.destination))?.name,
    notNow: actions.includes('notNow') ? notNowText(call, input, initials !== null) : undefined,
    transcriptCount: call.transcriptSegments?.length || undefined,
    replies: offersReplies ? surfaceReplies : undefined,
  });
}

/** The card of a call that is done, with its outcome where the call's record is at hand. */
export function finishedCallSurface(
  payload: CallSurfacePayload,
  call: LiveCallRecord | undefined,
  settled: boolean,
): CallSurfacePayload {
  // The fields named here are dropped, as they hold what was said or wait for an answer. A field
  // added to the payload later stays on the finished card unless it is named here too.
  const { detail, quote, turns, transcriptCount, notNow, replies, requestId, summary, ...kept } =
    payload;
  // The record is spread after the kept fields, so its handledBy replaces the card's. Without a
  // record the old one stays and no outcome is added.
  return {
    ...kept,
    stage: 'done',
    actions: [],
    ...(call && { handledBy: callSurfaceHandledBy(call), ...callSurfaceOutcome(call) }),
    ...(settled && { outcomeSettled: true }),
  };
}

/** The card while a reply sent from it waits to be spoken: it offers no second one. */
export function heldReplyCallSurface(
  { replies, ...payload }: CallSurfacePayload,
  reply: string,
): CallSurfacePayload {
  // A summary that is already there, such as the reason of a request, isn't overwritten. Of the
  // actions, "takeover" remains.
  return {
    ...payload,
    summary: payload.summary ?? `Passed to your assistant: “${reply}”`,
    actions: payload.actions.filter((action) => !action.startsWith('reply:')),
  };
}

function lineFields(line: WorkspaceLine | undefined): Partial<CallSurfacePayload> {
  if (!line) return {};
  const lineKind = lineKinds[lineMark(line).glyph] ?? 'other';
  // A blank label leaves its field out, but the kind is still told.
  return { lineLabel: line.label.trim() || undefined, lineKind };
}

function accountFields(account: CallSurfaceInput['account']): Partial<CallSurfacePayload> {
  if (!account) return {};
  const { initial, tone } = accountMark(account);
  return {
    accountLabel: account.name,
    accountId: account.id,
    accountInitial: initial,
    accountTone: accountTileFill(tone),
  };
}

/** What the owner says themselves has no place on a locked screen. */
function transcriptFields(call: LiveCallRecord, quoted: string): Partial<CallSurfacePayload> {
  // Without turns the detail and the quote are left out as well, since both are taken from them.
  const turns = call.participation === 'owner_active' ? [] : surfaceTurns(call);
  if (turns.length === 0) return {};
  // Searches the few turns on the card, not the whole transcript, so older words of a speaker may
  // go unquoted.
  const lastOf = (who: CallSurfaceTurn['speaker']) =>
    turns.findLast(({ speaker }) => speaker === who)?.text;
  const words = lastOf('caller');
  return { detail: lastOf('assistant'), quote: words && `${quoted}“${words}”`, turns };
}

function notNowText(call: LiveCallRecord, { handling }: CallSurfaceInput, isNamed: boolean) {
  // Must come before the check of handling, which an outgoing call doesn't need.
  if (call.direction === 'outgoing') return notNowOutcome('outgoing', false);
  if (!handling) return undefined;
  const { contactGroups: groups, availability } = handling;
  const caller = { number: call.destination, ...call.stirShaken };
  // A caller without a name counts as not handled, whatever the rules say.
  const handled =
    isNamed && callerHandledWhenAway({ groups, availability, ...caller, now: Date.now() });
  return notNowOutcome('incoming', handled);
}

/** The module tells an absent field from one without a value. */
function withoutAbsent(payload: CallSurfacePayload): CallSurfacePayload {
  // Drops undefined alone: false, 0, null and an empty text are values and stay.
  const present = Object.entries(payload).filter(([, value]) => value !== undefined);
  return Object.fromEntries(present) as CallSurfacePayload;
}
