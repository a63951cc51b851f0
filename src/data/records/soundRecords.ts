import {
  defaultCallHardLimitSeconds,
  ForwardingRingSeconds,
  ForwardingScope,
  NumberRedirectReason,
  RedirectTestView,
  type SyncKind,
  type SyncValue,
  TranscriptSpeaker,
  type WorkspaceHead,
  type WorkspaceSnapshot,
} from '@/domain';
import {
  amount,
  fitting,
  flag,
  listOf,
  or,
  recordOf,
  seconds,
  type Soundness,
  text,
  wordOf,
} from './soundness';

const speaker = or(wordOf(TranscriptSpeaker.options), 'unknown');

const recording = recordOf(
  { status: text },
  {
    playbackUrl: text,
    playbackDurationSeconds: seconds,
    playbackStartOffsetMs: amount,
    expiresAt: amount,
    error: text,
    channels: listOf(recordOf({ speaker: text, url: text, mimeType: text })),
    deletion: recordOf({ reason: text, requestedAt: amount }, { completedAt: amount }),
  },
);

const segment = recordOf(
  { id: text, speaker, text },
  {
    startedAtMs: amount,
    endedAtMs: amount,
    speakerId: text,
    speakerDisplayName: text,
    participantLabels: listOf(text),
  },
);

const joinRequest = recordOf({
  id: text,
  actor: text,
  status: text,
  until: amount,
  createdAt: amount,
  name: or(text, ''),
  reason: or(text, ''),
});

const call = recordOf(
  {
    id: text,
    lineId: text,
    destination: text,
    direction: text,
    mode: text,
    status: text,
    createdAt: amount,
    name: or(text, 'Unknown'),
    durationSeconds: or(seconds, 0),
    maxDurationSeconds: or(seconds, defaultCallHardLimitSeconds),
    summary: or(text, ''),
    transcript: or(text, ''),
    capture: or(flag, false),
  },
  {
    transport: text,
    roomInvitationEnds: listOf(
      recordOf({
        eventId: text,
        invitationId: text,
        deviceId: text,
        generation: amount,
        expiresAt: amount,
      }),
    ),
    answeredAt: amount,
    ownerDroppedAt: amount,
    transcriptExpiresAt: amount,
    transcriptReviewedAt: amount,
    transcriptTiming: text,
    objective: text,
    error: text,
    endReason: text,
    messageOutcome: text,
    ownerDisplayName: text,
    participation: text,
    assistantStatus: text,
    assistantJoined: flag,
    transcriptionStatus: text,
    transcriptionError: text,
    postCallStatus: text,
    postCallError: text,
    recording,
    transcriptSegments: listOf(segment),
    intake: recordOf({ status: text, fields: recordOf({}), updatedAt: amount }),
    takeover: recordOf(
      { requestId: text, requestedAt: amount, expiresAt: amount },
      { reason: text, requestedBy: text },
    ),
    assistance: recordOf({
      callId: text,
      revision: amount,
      phase: text,
      requests: listOf(joinRequest),
    }),
    endedBy: recordOf({ actor: text, name: text }),
    ownerAudio: recordOf({ kind: text, label: text }, { movingTo: text }),
    ownerAnswerAttempt: recordOf({ at: amount }, { connectedAt: amount }),
    numberRedirect: recordOf(
      { hops: listOf(recordOf({ number: text })), incomplete: flag, loopDetected: flag },
      { from: text, reason: text },
    ),
    stirShaken: recordOf({ attestation: text }, { validated: flag }),
    meeting: recordOf({ botId: text, url: text, status: text }, { conversationId: text }),
    channel: recordOf({ source: recordOf({ kind: text }) }),
    suspectedDisclosures: listOf(text),
    transcriptRevision: recordOf(
      { revision: amount },
      {
        context: text,
        speakerLabels: listOf(recordOf({ speakerId: text, names: listOf(text) })),
      },
    ),
    incomingRule: recordOf(
      { caller: text },
      { group: recordOf({ name: text, rule: recordOf({ incoming: text }) }) },
    ),
  },
);

const kinds: Record<SyncKind, Soundness> = {
  call,
  message: recordOf(
    {
      id: text,
      lineId: text,
      from: text,
      to: text,
      incoming: flag,
      createdAt: amount,
      text: or(text, ''),
      status: or(text, ''),
    },
    {
      error: text,
      errorCode: text,
      unconfirmedAt: amount,
      senderMembershipId: text,
      senderLabel: text,
      media: listOf(recordOf({ url: text, contentType: text })),
    },
  ),
  contact: recordOf(
    { id: text, name: text, detail: or(text, ''), source: or(text, '') },
    {
      vizezNumber: text,
      vizezNumbers: listOf(text),
      vizezLabels: listOf(recordOf({ number: text, label: text })),
      note: text,
      relationship: text,
      organization: text,
      assistantLanguage: text,
    },
  ),
  'call-follow-up': recordOf({
    callId: text,
    lineId: text,
    peer: text,
    text,
    status: wordOf(['pending', 'done']),
    revision: amount,
    createdAt: amount,
    updatedAt: amount,
  }),
  'conversation-read': recordOf({
    lineId: text,
    peer: text,
    through: amount,
    idsAtThrough: listOf(text),
  }),
};

/**
 * A record as it can be drawn: without an optional part that is odd, and nothing when a needed one
 * is. A newer service may send what this app doesn't know yet, and one record must not lock it.
 */
export function soundRecord(kind: SyncKind, value: unknown): SyncValue | undefined {
  return kinds[kind](value) as SyncValue | undefined;
}

const redirectedNumber = recordOf(
  {
    lineId: text,
    number: text,
    addedAt: amount,
    label: or(text, ''),
    learned: or(flag, false),
    forwardTypes: or(listOf(wordOf(NumberRedirectReason.options)), []),
  },
  {
    lastReceivedAt: amount,
    lastVerifiedAt: amount,
    lastFailedAt: amount,
    turnedOffAt: amount,
    test: fitting(RedirectTestView),
    ringSeconds: fitting(ForwardingRingSeconds),
    scope: wordOf(ForwardingScope.options),
  },
);

const line = recordOf(
  {
    id: text,
    number: text,
    label: or(text, ''),
    country: or(text, ''),
    voice: or(flag, false),
    sms: or(flag, false),
    inbound: or(flag, false),
  },
  { redirectedNumbers: listOf(redirectedNumber) },
);

const listed = (kind: SyncKind) => listOf(kinds[kind]);

const order = recordOf({ id: text, number: text, status: text }, { label: text, error: text });

const head = recordOf(
  { lines: listOf(line) },
  {
    historicalLines: listOf(recordOf({ id: text, number: text, label: or(text, '') })),
    conversationReads: listed('conversation-read'),
    contactLanguagePreferences: listOf(
      recordOf(
        { contactId: text, vizezNumber: text, assistantLanguage: text },
        { deviceId: text, sharedNumber: flag },
      ),
    ),
    numberAcquisitions: listOf(order),
    portOrders: listOf(order),
    meetingBots: listOf(recordOf({ id: text, callId: text, status: text, createdAt: amount })),
    screeningDevices: listOf(text),
    threadClaims: listOf(recordOf({ lineId: text, peer: text, membershipId: text })),
    ringInvitations: listOf(recordOf({ invitationId: text, callId: text })),
  },
);

const workspace = recordOf(
  {
    calls: or(listed('call'), []),
    messages: or(listed('message'), []),
    contacts: or(listed('contact'), []),
  },
  { callFollowUps: listed('call-follow-up') },
);

/** The part of a workspace that is not kept record by record; nothing without its lines. */
export function soundHead(value: unknown): WorkspaceHead | undefined {
  return head(value) as WorkspaceHead | undefined;
}

/** A whole workspace, by the same checks. Nothing when the value is none. */
export function soundWorkspace(value: unknown): WorkspaceSnapshot | undefined {
  return workspace(head(value)) as WorkspaceSnapshot | undefined;
}
