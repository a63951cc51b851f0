/*
 * Puts together, once at load, the checks that decide what of a record, a head or a whole
 * workspace from outside may be used. A record falls with a needed field, an odd optional part is
 * left out alone, and a list loses only its odd items. What needs no mending comes back as the
 * very same object. Later checks take in earlier ones while the module loads, so each constant has
 * to stand above those that name it.
 */
import {
  type CallAssistance,
  type CallRecording,
  type ContactGroup,
  type MeetingBot,
  type NumberOrder,
  type PortOrder,
  defaultCallHardLimitSeconds,
  ForwardingRingSeconds,
  ForwardingScope,
  numberOrderIsOver,
  NumberRedirectReason,
  RedirectTestView,
  type RedirectedNumber,
  type SyncedCall,
  type SyncKind,
  type SyncValue,
  type SyncValues,
  type TranscriptSegmentSchema,
  TranscriptSpeaker,
  type WorkspaceLine,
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
  unchecked,
  wordOf,
} from './soundness';

/**
 * Without the fallback, a missing speaker or a word outside the table would fail a needed field
 * and take the whole segment, text and all, out of the transcript.
 */
const speaker = or(wordOf(TranscriptSpeaker.options), 'unknown');

/**
 * Only `status` can sink a recording, and the call then stays without it. Of two channels, one
 * without `url` is dropped and the other kept. A `deletion` without `requestedAt` goes as a whole.
 */
const recording = recordOf<CallRecording>(
  { status: text },
  {
    playbackUrl: text,
    playbackDurationSeconds: seconds,
    playbackStartOffsetMs: amount,
    expiresAt: amount,
    error: text,
    channels: listOf(recordOf({ speaker: text, url: text, mimeType: text })),
    deletion: recordOf({ reason: text, requestedAt: amount }, { completedAt: amount }),
    ...unchecked('speechActivity', 'sides', 'playbackMimeType', 'playbackChannels'),
  },
);

/**
 * A `startedAtMs` of -5 fails `amount`, so the segment stays without that time; without a string
 * `id` it is dropped.
 */
const segment = recordOf<TranscriptSegmentSchema>(
  { id: text, speaker, text },
  {
    startedAtMs: amount,
    endedAtMs: amount,
    speakerId: text,
    speakerDisplayName: text,
    participantLabels: listOf(text),
    ...unchecked('attributionKey', 'model', 'channel'),
  },
);

const joinRequest = recordOf<CallAssistance['requests'][number]>(
  {
    id: text,
    actor: text,
    status: text,
    until: amount,
    createdAt: amount,
    name: or(text, ''),
    reason: or(text, ''),
  },
  unchecked('joinOnConnect'),
);

/** Each kind has more fields of its own, and only the kind is read. */
const channelSource = recordOf<{ kind: string }>({ kind: text }) as Soundness;

/**
 * The first group decides whether a call is kept at all, the second only what it carries. With
 * `name: 7` and `durationSeconds: -1` it comes back as a copy with 'Unknown' and 0; with
 * `createdAt: '5'` it is undefined. `direction`, `mode` and `status` take any string, so a new
 * word doesn't cost the call. An `assistance` without `phase` is left out whole. Fields named
 * nowhere here stay as they came.
 */
const call = recordOf<SyncedCall>(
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
    ownerAudio: recordOf(
      { kind: text, label: text },
      { movingTo: text, ...unchecked('deviceId', 'connectedAt') },
    ),
    ownerAnswerAttempt: recordOf({ at: amount }, { connectedAt: amount }),
    numberRedirect: recordOf(
      {
        hops: listOf(recordOf({ number: text, ...unchecked('source') }, unchecked('reason'))),
        incomplete: flag,
        loopDetected: flag,
      },
      { from: text, reason: text },
    ),
    stirShaken: recordOf({ attestation: text }, { validated: flag }),
    meeting: recordOf({ botId: text, url: text, status: text }, { conversationId: text }),
    channel: recordOf({ source: channelSource, ...unchecked('version', 'id') }),
    suspectedDisclosures: listOf(text),
    transcriptRevision: recordOf(
      { revision: amount, ...unchecked('requestedAt') },
      {
        context: text,
        detectedLanguage: text,
        ...unchecked('channels'),
        speakerLabels: listOf(recordOf({ speakerId: text, names: listOf(text) })),
      },
    ),
    incomingRule: recordOf(
      { caller: text, ...unchecked('version') },
      {
        group: recordOf({
          name: text,
          ...unchecked('id'),
          rule: recordOf({
            incoming: text,
            ...unchecked('whenAway', 'disclosure', 'ringThroughDnd'),
          }),
        }),
      },
    ),
    ...unchecked(
      'assistantOutcome',
      'assistantTimings',
      'assistantZandleOutcome',
      'audioRetention',
      'bridgeEvents',
      'clientSid',
      'createdByApiKey',
      'devicesUnreachable',
      'mediaGeneration',
      'openaiSessionId',
      'ownerDelivery',
      'ownerHotline',
      'ownerTransferFailure',
      'placedFromCell',
      'postCallRevision',
      'provider',
      'providerRef',
      'providerSid',
      'qaParticipants',
      'recordAudio',
      'recordingHasGaps',
      'recordingPaused',
      'roomInvitations',
      'statedName',
      'taskId',
    ),
  },
);

/**
 * The mapped type asks for a check for each `SyncKind`, so a new kind doesn't compile without one.
 * Needed fields under `unchecked` aren't tested at run time: a message without `provider` stays,
 * one without a boolean `incoming` goes. A follow-up has no fallbacks, so a `status` such as
 * 'open' drops it.
 */
const kinds: { [Kind in SyncKind]: Soundness<SyncValues[Kind]> } = {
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
      ...unchecked('provider'),
    },
    {
      error: text,
      errorCode: text,
      unconfirmedAt: amount,
      senderMembershipId: text,
      senderLabel: text,
      media: listOf(recordOf({ url: text, contentType: text })),
      ...unchecked('createdByApiKey', 'providerSid'),
      ...unchecked('smsDisclosureVersion', 'recipientInitiated', 'smsConsentEvent'),
    },
  ),
  contact: recordOf(
    { id: text, name: text, detail: or(text, ''), source: or(text, '') },
    {
      books: listOf(text),
      vizezNumber: text,
      vizezNumbers: listOf(text),
      vizezLabels: listOf(recordOf({ number: text, label: text })),
      note: text,
      relationship: text,
      organization: text,
      differentFrom: listOf(text),
      assistantLanguage: text,
      ...unchecked('hasDeviceSource', 'assistantPreferenceScope', 'assistantLanguageShared'),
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
  // `kind` has to be a key of `kinds`, as the entry found is called at once. The cast is needed
  // because a `Soundness` returns `unknown`.
  return kinds[kind](value) as SyncValue | undefined;
}

/**
 * `forwardTypes` loses words that aren't in the table, and becomes empty when it is no list.
 * `fitting` uses a schema only as a yes or no, so `test` and `ringSeconds` stay as they came, not
 * as parsed.
 */
const redirectedNumber = recordOf<RedirectedNumber>(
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

/**
 * A missing `voice`, `sms` or `inbound` becomes false, so a line never gains an ability that the
 * service didn't state.
 */
const line = recordOf<WorkspaceLine>(
  {
    id: text,
    number: text,
    label: or(text, ''),
    country: or(text, ''),
    voice: or(flag, false),
    sms: or(flag, false),
    inbound: or(flag, false),
  },
  {
    redirectedNumbers: listOf(redirectedNumber),
    ...unchecked('provider', 'providerRef', 'status'),
  },
);

/** A service may go on listing orders that are over, which would look as if they were under way. */
const openOrderStatus: Soundness = (value) =>
  typeof value === 'string' && !numberOrderIsOver(value) ? value : undefined;

/**
 * An order that is over gets undefined for its needed `status`, which makes the whole order
 * undefined, and `listOf` in `head` then drops it.
 */
const numberOrder = recordOf<NumberOrder>(
  { id: text, number: text, status: openOrderStatus },
  { label: text, error: text, ...unchecked('sid', 'admissionRefused') },
);

/**
 * The `{}` and `[]` given to `or` are made once and shared by the orders they fill in, so a
 * checked order must not be changed in place. An odd `loa` is left out alone.
 */
const portOrder = recordOf<PortOrder>(
  {
    id: text,
    number: text,
    status: text,
    label: or(text, ''),
    documents: or(recordOf({}, { loa: text, invoice: text }), {}),
    reasons: or(listOf(recordOf({ code: text, description: text })), []),
    ...unchecked('reference', 'detailsSaved', 'requirementsMet', 'messagingStatus', 'createdAt'),
  },
  {
    error: text,
    losingCarrier: text,
    carrierService: text,
    ...unchecked('providerId', 'providerUpdatedAt', 'pendingCommandId', 'focAt', 'releasedAt'),
    ...unchecked('stageChangedAt', 'history', 'updates', 'seenUpdate'),
  },
);

/**
 * A `target` with only one of its two fields goes as a whole, so code that finds one can rely on
 * both.
 */
const meetingBot = recordOf<MeetingBot>(
  {
    id: text,
    callId: text,
    status: text,
    createdAt: amount,
    meetingUrl: or(text, ''),
    ...unchecked('platform', 'updatedAt'),
  },
  {
    target: recordOf({ lineId: text, peer: text }),
    error: text,
    ...unchecked(
      'audioSavedAt',
      'cleanupExhaustedAt',
      'lastProviderAt',
      'mediaDeletedAt',
      'recallBotId',
      'reconcileUntil',
      'recordingDeleted',
      'startedAt',
      'stopRequestedAt',
      'transcriptDeadlineAt',
      'transcriptFailed',
      'transcriptRequestedAt',
    ),
  },
);

/** Words that are new to the app stay: the groups are saved as a whole, and one left out would be lost. */
const contactGroup = recordOf<ContactGroup>({
  id: text,
  name: text,
  rule: recordOf(
    {
      incoming: text,
      whenAway: text,
      disclosure: or(listOf(text), []),
      ringThroughDnd: or(flag, false),
    },
    unchecked('assistantModels'),
  ),
  numbers: or(listOf(text), []),
});

/**
 * `lines` has to be a list but may end up empty: a head whose only line lacks `number` passes with
 * `lines: []`. A `serviceIssue` of 5 is left out and the rest kept. What is under `unchecked`
 * keeps whatever shape it came in, so its readers can't count on one.
 */
const head = recordOf<WorkspaceHead>(
  { lines: listOf(line) },
  {
    historicalLines: listOf(
      recordOf({ id: text, number: text, label: or(text, '') }, { country: text }),
    ),
    conversationReads: listOf(kinds['conversation-read']),
    contactLanguagePreferences: listOf(
      recordOf(
        { contactId: text, vizezNumber: text, assistantLanguage: text },
        { deviceId: text, sharedNumber: flag },
      ),
    ),
    numberAcquisitions: listOf(numberOrder),
    portOrders: listOf(portOrder),
    meetingBots: listOf(meetingBot),
    screeningDevices: listOf(text),
    threadClaims: listOf(
      recordOf({ lineId: text, peer: text, membershipId: text, ...unchecked('isYou') }),
    ),
    ringInvitations: listOf(recordOf({ invitationId: text, callId: text })),
    serviceIssue: text,
    contactGroups: recordOf({ groups: listOf(contactGroup) }),
    callerBlockList: recordOf({ numbers: listOf(text) }),
    senderTerms: recordOf({ version: text, attestation: text }, unchecked('acceptance')),
    ...unchecked(
      'assistantModelCatalog',
      'assistantModelPolicy',
      'assistantPersona',
      'callRecording',
      'doNotDisturb',
      'meetingCalendarUpdatedAt',
      'membershipId',
      'mode',
      'models',
      'numberDiscoveryDraft',
      'ownerAccountId',
      'ownerAvailability',
      'recordingDisclosure',
      'routingSettings',
      'settingRevisions',
      'workspaceId',
    ),
  },
);

/**
 * Checks only the lists of records and lets the head's fields through untouched, so the value has
 * to have been through `head` first. A missing `callFollowUps` stays missing, while the other
 * lists become empty.
 */
const workspace = recordOf<Omit<WorkspaceSnapshot, keyof WorkspaceHead>>(
  {
    calls: or(listOf(kinds.call), []),
    messages: or(listOf(kinds.message), []),
    contacts: or(listOf(kinds.contact), []),
  },
  { callFollowUps: listOf(kinds['call-follow-up']) },
);

/** The part of a workspace that is not kept record by record; nothing without its lines. */
export function soundHead(value: unknown): WorkspaceHead | undefined {
  return head(value) as WorkspaceHead | undefined;
}

/** A whole workspace, by the same checks. Nothing when the value is none. */
export function soundWorkspace(value: unknown): WorkspaceSnapshot | undefined {
  // The order matters: a value without `lines` is undefined after `head`, and `workspace` gives
  // undefined for that too. Otherwise it works on the mended head, so both mendings end up in one
  // object.
  return workspace(head(value)) as WorkspaceSnapshot | undefined;
}
