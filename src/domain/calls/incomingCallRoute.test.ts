/*
 * Runs routeIncomingCall against two tables: the facts that yield a route and the facts it
 * refuses. A row holds only what differs from one base context, so an empty row is the plain case
 * and each named fragment changes a few facts. Rows combine these fragments to show which fact
 * wins when several apply, first as the call arrives and then after the caller has given a reason
 * or been screened. The routing keeps no state between calls, so the rows do not depend on their
 * order.
 */
import {
  AssistantUnavailable,
  type IncomingCallRoute,
  type IncomingRoutingContext,
  InvalidRoutingContext,
  routeIncomingCall,
} from './incomingCallRoute';

/** A known caller rings an available owner. */
const context: IncomingRoutingContext = {
  contact: 'known',
  availability: 'available',
  doNotDisturb: 'inactive',
  alwaysAssist: false,
  triageEnabled: true,
  assistantEnabled: true,
  stage: 'incoming',
};
/**
 * The base context has triageEnabled on and no group, so this one fact is enough to send an
 * arriving call to the assistant for triage.
 */
const stranger = { contact: 'unknown' } as const;
/**
 * With triage off a stranger gets past screening, and Do Not Disturb and the owner's reach decide
 * between ringing and asking for a reason.
 */
const unscreened = { ...stranger, triageEnabled: false } as const;
/**
 * This covers the devices only: cellularForwardingAvailable set to true still makes the owner
 * reachable, so adding it turns the route back into a ring.
 */
const unreachable = { availability: 'unavailable' } as const;
/**
 * Do Not Disturb is on in the rows that spread this. Only 'active' holds a call back; 'unknown'
 * lets it ring.
 */
const undisturbed = { doNotDisturb: 'active' } as const;
/**
 * The stage matters as much as the assessment. A stranger with a routine reason leaves a message
 * here although the base owner is available, while the same assessment at 'triage_completed'
 * rings.
 */
const explained = { stage: 'reason_collected', reasonAssessment: 'routine' } as const;
const screened = { stage: 'triage_completed', reasonAssessment: 'routine' } as const;

const ring = { action: 'ring_owner', assistantJoins: false } as const;
const askReason = { action: 'collect_reason' } as const;
const decline = { action: 'decline' } as const;
/**
 * The reason is part of the comparison, so a row fails if the assistant answers on account of a
 * different rule.
 */
const answer = (reason: 'triage' | 'owner_unavailable' | 'needs_context' | 'urgent') =>
  ({ action: 'maravel_answer', reason }) as const;
const message = (reason: 'dnd' | 'owner_unavailable') =>
  ({ action: 'save_message', reason }) as const;

/**
 * Several rows pin the order of the checks. A blocked caller is declined before the assistant is
 * considered, so assistantEnabled false does not make that row throw. A failed assistant leaves
 * ownerAway aside and rings, but Do Not Disturb still holds. ringThroughDnd lifts both Do Not
 * Disturb and the away state, which is why that row rings with both set.
 */
const routes: [string, Partial<IncomingRoutingContext>, IncomingCallRoute][] = [
  ['a known caller', {}, ring],
  ['a known caller, nobody to ring', unreachable, answer('owner_unavailable')],
  ['a reach that is not known', { availability: 'unknown' }, answer('owner_unavailable')],
  ['reach by cell alone', { ...unreachable, cellularForwardingAvailable: true }, ring],
  ['a known caller under Do Not Disturb', undisturbed, answer('owner_unavailable')],
  ['Do Not Disturb that is not known', { doNotDisturb: 'unknown' }, ring],
  ['a stranger', stranger, answer('triage')],
  ['a stranger without screening', unscreened, ring],
  ['a stranger without screening, Do Not Disturb', { ...unscreened, ...undisturbed }, askReason],
  ['a stranger without screening, nobody to ring', { ...unscreened, ...unreachable }, askReason],
  ['screening for everybody', { assistantFirst: true }, answer('triage')],
  ['a screened group', { groupBehavior: 'screen' }, answer('triage')],
  [
    'a screened group without assistant',
    { groupBehavior: 'screen', assistantEnabled: false },
    ring,
  ],
  ['a stranger in a group that rings', { ...stranger, groupBehavior: 'ring' }, ring],
  ['a group for the assistant', { groupBehavior: 'assistant_only' }, answer('owner_unavailable')],
  ['a blocked caller', { callerBlocked: true, assistantEnabled: false }, decline],
  ['a blocked group after screening', { ...screened, groupBehavior: 'blocked' }, decline],
  ['the owner away', { ownerAway: true }, answer('owner_unavailable')],
  [
    'a caller who rings through everything',
    { ...undisturbed, ownerAway: true, ringThroughDnd: true, groupBehavior: 'ring' },
    ring,
  ],
  ['a phone that rang already', { forwardedAfterRing: true }, answer('owner_unavailable')],
  ['the same without assistant', { forwardedAfterRing: true, assistantEnabled: false }, ring],

  ['a failed assistant, the owner away', { assistantFailed: true, ownerAway: true }, ring],
  ['a failed assistant, Do Not Disturb', { assistantFailed: true, ...undisturbed }, message('dnd')],
  [
    'a failed assistant, a stranger, Do Not Disturb',
    { assistantFailed: true, ...stranger, ...undisturbed },
    askReason,
  ],
  [
    'a failed assistant, nobody to ring',
    { assistantFailed: true, ...unreachable },
    message('owner_unavailable'),
  ],
  [
    'a failed assistant, a stranger who gave a reason, nobody to ring',
    { assistantFailed: true, ...stranger, ...unreachable, ...explained },
    message('owner_unavailable'),
  ],

  ['a routine reason', { ...stranger, ...explained }, message('owner_unavailable')],
  ['an urgent reason', { ...stranger, ...explained, reasonAssessment: 'urgent' }, answer('urgent')],
  [
    'a reason that says too little',
    { ...stranger, ...screened, reasonAssessment: 'insufficient' },
    answer('needs_context'),
  ],
  ['a screened stranger', { ...stranger, ...screened }, ring],
  ['an urgent one too', { ...stranger, ...screened, reasonAssessment: 'urgent' }, ring],
  [
    'a screened stranger, Do Not Disturb',
    { ...stranger, ...screened, ...undisturbed },
    message('dnd'),
  ],
  [
    'a screened stranger, the owner away',
    { ...stranger, ...screened, ownerAway: true },
    message('owner_unavailable'),
  ],
  [
    'a screened contact, nobody to ring',
    { ...screened, ...unreachable },
    answer('owner_unavailable'),
  ],
  [
    'a screened member of a group for the assistant',
    { ...screened, groupBehavior: 'assistant_only' },
    answer('owner_unavailable'),
  ],
];

// The row's facts are spread last and so replace the base values; the rest of the context stays as
// it is.
test.each(routes)('%s', (_, facts, route) => {
  expect(routeIncomingCall({ ...context, ...facts })).toEqual(route);
});

const notEnabled = 'Maravel is required for this route but is not enabled for the line.';
/**
 * An explicit undefined also replaces the base value in the spread, which is how the first row
 * takes availability away. The started call is refused although callerBlocked is set, because the
 * stage is checked before the block.
 */
const refusals: [
  string,
  object,
  typeof InvalidRoutingContext | typeof AssistantUnavailable,
  string,
][] = [
  [
    'facts that are missing',
    { availability: undefined },
    InvalidRoutingContext,
    'The incoming call does not have enough verified routing context.',
  ],
  [
    'a call that has started, blocked or not',
    { stage: 'active', callerBlocked: true },
    InvalidRoutingContext,
    'Use the assistant join policy after a call has started.',
  ],
  [
    'a reason nobody assessed',
    { ...stranger, stage: 'reason_collected' },
    InvalidRoutingContext,
    'A completed reason prompt requires an urgency assessment.',
  ],
  [
    'screening without assistant',
    { ...stranger, assistantEnabled: false },
    AssistantUnavailable,
    notEnabled,
  ],
  [
    'nobody to answer at all',
    { ...unreachable, assistantEnabled: false },
    AssistantUnavailable,
    notEnabled,
  ],
];

test.each(refusals)('refuses %s', (_, facts, refusal, sentence) => {
  const route = () => routeIncomingCall({ ...context, ...facts });
  // Each expectation calls the closure anew. Three rows share InvalidRoutingContext, so the
  // sentence is what tells which check refused.
  expect(route).toThrow(refusal);
  expect(route).toThrow(sentence);
});
