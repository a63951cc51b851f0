// Only a service runs this, never the app.

import { z } from 'zod';
import { decode } from '../../base/record';
import { cutText } from '../../base/texts';
import { LiveCallRecord } from '../../calls/callRecord';
import { isTerminalCallStatus } from '../../calls/callStatuses';
import { isOpenCallJoin } from '../../calls/joining/callAssistance';
import type { ChatGPTScope } from './chatGPTAccess';
import {
  ChatGPTCall,
  ChatGPTMessage,
  type ChatGPTNeedsYou,
  ChatGPTWorkspaceData,
  ChatGPTWorkspaceUnavailable,
} from './chatGPTRecords';
import { looksSensitive, withheldIfSensitive } from './sensitiveText';

/**
 * The two lists stay unknown here so that each record is decoded by itself later, and a failure
 * can name a call or a message instead of the whole workspace. An absent list counts as empty.
 */
const GivenWorkspace = ChatGPTWorkspaceData.pick({
  ownerAccountId: true,
  lines: true,
  serviceIssue: true,
}).extend({
  calls: z.array(z.unknown()).optional(),
  messages: z.array(z.unknown()).optional(),
});

/**
 * `needsYou` is left out because it is worked out here, not received. The four added fields serve
 * only to decide what to show, and `shownCall` takes them off again.
 */
const GivenCall = ChatGPTCall.omit({ needsYou: true }).extend(
  LiveCallRecord.pick({
    createdByApiKey: true,
    takeover: true,
    participation: true,
    assistance: true,
  }).shape,
);
type GivenCall = z.infer<typeof GivenCall>;

/**
 * Returning `never` lets this stand to the right of `??`, so the decoded value keeps its type
 * without a further check.
 */
function invalid(what: string): never {
  throw new ChatGPTWorkspaceUnavailable({ message: `Zandle returned an invalid ${what}.` });
}

/** What ChatGPT may see of a workspace at all, before its scopes narrow that. */
export function projectChatGPTWorkspace(
  given: unknown,
  keyId: string,
  now = Date.now(),
): ChatGPTWorkspaceData {
  const { ownerAccountId, lines, serviceIssue, ...lists } =
    decode(GivenWorkspace, given) ?? invalid('workspace');
  // Kept in decoded form because `controllableCallIds` needs `createdByApiKey`, which the shown
  // calls no longer carry.
  const calls = recordsIn(lists.calls, GivenCall, 'call');
  return {
    ownerAccountId,
    lines: lines.map((line) => ({ ...line, label: withheldIfSensitive(line.label) })),
    calls: calls.map((call) => shownCall(call, now)),
    messages: recordsIn(lists.messages, ChatGPTMessage, 'message').filter(
      ({ text }) => !looksSensitive(text),
    ),
    controllableCallIds: calls
      .filter(
        ({ createdByApiKey, mode, direction }) =>
          createdByApiKey === keyId && mode === 'delegate' && direction === 'outgoing',
      )
      .map(({ id }) => id),
    ...(serviceIssue !== undefined && { serviceIssue: withheldIfSensitive(serviceIssue) }),
  };
}

/**
 * Entries that are not objects, such as null, are skipped, but an object that fails to decode
 * throws and so refuses the whole workspace.
 */
function recordsIn<Schema extends z.ZodType>(list: unknown[] = [], record: Schema, what: string) {
  return list
    .filter((item) => typeof item === 'object' && item !== null)
    .map((item) => decode(record, item) ?? invalid(what));
}

/**
 * Free text is replaced as a whole when any part of it looks sensitive. The reason is judged at
 * full length and only then cut to 500, so a code beyond the cut still withholds it.
 */
function shownCall(given: GivenCall, now: number): ChatGPTCall {
  const { createdByApiKey, takeover, participation, assistance, ...call } = given;
  // Takes the whole record, since `call` has already lost the fields this decision rests on.
  const request = requestForHost(given, now);
  return {
    ...call,
    name: withheldIfSensitive(call.name),
    summary: withheldIfSensitive(call.summary),
    transcript: withheldIfSensitive(call.transcript),
    ...(call.objective !== undefined && { objective: withheldIfSensitive(call.objective) }),
    ...(request && {
      needsYou: { ...request, reason: cutText(withheldIfSensitive(request.reason), 500) },
    }),
  };
}

/** The assistant's open request for the owner, if it has given a reason. */
export function requestForHost(
  { status, participation, takeover, assistance }: GivenCall,
  now: number,
): ChatGPTNeedsYou | undefined {
  // A finished call, or one the owner has already joined, has nothing left to ask for.
  if (isTerminalCallStatus(status) || participation === 'owner_active') return undefined;
  // The takeover record counts only when the call has no assistance record; once there is one, it
  // alone decides.
  if (!assistance) {
    const asks = participation === 'owner_requested' || participation === 'device_ringing';
    const reason = takeover?.reason?.trim();
    if (!asks || !reason || takeover?.requestedBy !== 'assistant' || takeover.expiresAt <= now)
      return undefined;
    return { requestId: takeover.requestId, reason, expiresAt: takeover.expiresAt };
  }
  if (assistance.phase === 'ended' || assistance.phase === 'human') return undefined;
  // The first request that passes every test wins, and one with a blank reason is passed over. The
  // end is exclusive: `until` 10 is open at 9 and closed at 10.
  const request = assistance.requests.find(
    (join) =>
      join.actor === 'owner' && isOpenCallJoin(join) && join.reason.trim() && join.until > now,
  );
  return request && { requestId: request.id, reason: request.reason, expiresAt: request.until };
}

/**
 * Narrows an already projected workspace and takes nothing out of the lines or the service issue.
 */
export function scopeChatGPTWorkspace(
  workspace: ChatGPTWorkspaceData,
  scopes: readonly ChatGPTScope[],
): ChatGPTWorkspaceData {
  // Worked out before the calls are filtered, because without `calls:read` these ids are the only
  // calls that remain. With `calls:write` alone a link sees just the calls it placed; with neither
  // scope it sees none.
  const controllableCallIds = scopes.includes('calls:write') ? workspace.controllableCallIds : [];
  return {
    ...workspace,
    calls: workspace.calls.filter(
      ({ id }) => scopes.includes('calls:read') || controllableCallIds.includes(id),
    ),
    messages: scopes.includes('messages:read') ? workspace.messages : [],
    controllableCallIds,
  };
}
