/*
 * Follows an owner's request to call back later from the choice, through the audio sent to the
 * caller, to the outcome and summary of the ended call. The first test walks the whole path, and
 * the tables after it list the cases in which a step must change nothing. Further tests join two
 * copies of a call and check the summary text. Where nothing changes, toBe demands the same object
 * back, so a copy with equal fields would fail.
 */
import type { LiveCallRecord } from '../callRecord';
import { exampleCall } from '../callRecord.fixture';
import type { AssistantZandleOutcome } from '../callRecordParts';
import {
  applyAssistantZandleChoice,
  assistantZandleOutcomePending,
  ownerDirectedCallSummary,
  reconcileAssistantZandleOutcome,
  recordAssistantZandleAudio,
} from './callBackOutcome';

const line = 'Asked to call back later';

/**
 * Gives a call in progress; the cases that need an ended one use exampleCall directly.
 */
const live = (fields: Partial<LiveCallRecord> = {}) =>
  exampleCall({ status: 'in-progress', ...fields });

const outcome = (fields: Partial<AssistantZandleOutcome> = {}): AssistantZandleOutcome => ({
  zandleId: 'm1',
  revision: 1,
  outcome: 'asked_to_call_back_later',
  ...fields,
});

/**
 * Its id equals the outcome's zandleId and its callId that of the live call, which are the links
 * the delivery cases break one by one.
 */
const message = { id: 'm1', callId: live().id, status: 'accepted' };

test('the way from the owner’s choice to the ended call', () => {
  let call = applyAssistantZandleChoice(live(), 'm1', 'call-back-later', 10);
  expect(call.assistantZandleOutcome).toEqual(outcome());
  // The same message id applied again leaves the outcome at revision 1, although the time passed
  // is later.
  expect(applyAssistantZandleChoice(call, 'm1', 'call-back-later', 11)).toBe(call);

  call = recordAssistantZandleAudio(call, message, 20);
  expect(call.assistantZandleOutcome).toEqual(outcome({ audioForwardedAt: 20 }));
  // The first forwarding time stands: a second report at 21 does not replace 20.
  expect(recordAssistantZandleAudio(call, message, 21)).toBe(call);

  const again = applyAssistantZandleChoice(call, 'm2', 'call-back-later', 30);
  // A new message raises the revision to 2 and starts without audioForwardedAt, since the caller
  // has not yet heard this one. The result is kept apart in again; the steps below go on from
  // revision 1.
  expect(again.assistantZandleOutcome).toEqual(outcome({ zandleId: 'm2', revision: 2 }));

  // The outcome is not pending while the call is in progress, even with its audio forwarded; the
  // same outcome becomes pending once the status is completed.
  expect(assistantZandleOutcomePending(call)).toBe(false);
  const ended: LiveCallRecord = { ...call, status: 'completed', summary: ' Ana called. ' };
  expect(assistantZandleOutcomePending(ended)).toBe(true);
  const settled = reconcileAssistantZandleOutcome(ended, undefined, 40);
  expect(settled).toMatchObject({
    assistantOutcome: 'asked_to_call_back_later',
    summary: `Ana called.\n\n${line}`,
  });
  expect(assistantZandleOutcomePending(settled)).toBe(false);
  // Settling twice must not add the line to the summary a second time.
  expect(reconcileAssistantZandleOutcome(settled, undefined, 50)).toBe(settled);
});

// The third type is taken from the function's own parameters, so the choices in the table stay in
// step with its signature.
test.each<[string, LiveCallRecord, Parameters<typeof applyAssistantZandleChoice>[2]]>([
  ['free words', live({ assistantZandleOutcome: outcome() }), 'say'],
  ['an ended call', exampleCall({ assistantZandleOutcome: outcome() }), 'wait'],
  ['nothing to void', live(), 'take-message'],
  ['already void', live({ assistantZandleOutcome: outcome({ supersededAt: 1 }) }), 'wait'],
  ['the owner on the call', live({ participation: 'owner_active' }), 'call-back-later'],
])('a choice changes nothing: %s', (_what, call, choice) => {
  expect(applyAssistantZandleChoice(call, 'm9', choice, 10)).toBe(call);
});

// Each row breaks one condition for noting delivery: there must be a message, accepted, of this
// call and with the outcome's id, and the outcome must not be void, nor the call ended.
test.each<[string, LiveCallRecord, typeof message | undefined]>([
  ['no message', live({ assistantZandleOutcome: outcome() }), undefined],
  [
    'one not yet taken',
    live({ assistantZandleOutcome: outcome() }),
    { ...message, status: 'sent' },
  ],
  ['of another call', live({ assistantZandleOutcome: outcome() }), { ...message, callId: 'x' }],
  ['another message', live({ assistantZandleOutcome: outcome() }), { ...message, id: 'm2' }],
  ['a void outcome', live({ assistantZandleOutcome: outcome({ supersededAt: 1 }) }), message],
  ['an ended call', exampleCall({ assistantZandleOutcome: outcome() }), message],
])('no delivery is noted: %s', (_what, call, sent) => {
  expect(recordAssistantZandleAudio(call, sent, 20)).toBe(call);
});

// The higher revision wins as a whole, so audioForwardedAt 5 of revision 1 is not carried into
// revision 2. Within one revision the times are merged: of 1000 and 900 the earlier stays, and a
// supersededAt found on one side alone is kept.
describe('joining two copies of a call', () => {
  test.each<[string, AssistantZandleOutcome, AssistantZandleOutcome, AssistantZandleOutcome]>([
    [
      'the newer revision, whole',
      outcome({ audioForwardedAt: 5 }),
      outcome({ revision: 2 }),
      outcome({ revision: 2 }),
    ],
    [
      'of one revision the other copy’s message',
      outcome(),
      outcome({ zandleId: 'm2' }),
      outcome({ zandleId: 'm2' }),
    ],
    [
      'the earliest times',
      outcome({ audioForwardedAt: 1000 }),
      outcome({ audioForwardedAt: 900, supersededAt: 950 }),
      outcome({ audioForwardedAt: 900, supersededAt: 950 }),
    ],
  ])('takes %s', (_what, own, other, expected) => {
    const call = live({ assistantZandleOutcome: own });
    const copy = live({ assistantZandleOutcome: other });
    expect(reconcileAssistantZandleOutcome(call, copy, 1).assistantZandleOutcome).toEqual(expected);
  });

  test('takes the outcome of an ended copy, and nothing when nothing differs', () => {
    const call = exampleCall();
    const copy = exampleCall({ assistantOutcome: 'asked_to_call_back_later' });
    expect(reconcileAssistantZandleOutcome(call, copy, 1)).toEqual(copy);
    expect(reconcileAssistantZandleOutcome(call, exampleCall(), 1)).toBe(call);
  });

  test('an owner who joined voids the outcome, which then never completes', () => {
    // The audio was forwarded, so without the owner on the call this outcome could complete.
    // Instead it gets supersededAt 9, the time passed in, while the summary stays 'Talked.' and no
    // assistantOutcome is added.
    const call = exampleCall({
      participation: 'owner_active',
      summary: 'Talked.',
      assistantZandleOutcome: outcome({ audioForwardedAt: 5 }),
    });
    expect(assistantZandleOutcomePending(call)).toBe(true);
    expect(reconcileAssistantZandleOutcome(call, undefined, 9)).toEqual({
      ...call,
      assistantZandleOutcome: outcome({ audioForwardedAt: 5, supersededAt: 9 }),
    });
  });
});

test('an outcome the caller never heard, or another end, leaves the summary alone', () => {
  // Without audioForwardedAt the outcome does not settle, even though the call has ended.
  const unheard = exampleCall({ summary: 'Hi', assistantZandleOutcome: outcome() });
  expect(reconcileAssistantZandleOutcome(unheard, undefined, 1)).toBe(unheard);
  // Here the audio was forwarded, but an assistantOutcome already set to 'interrupted' is not
  // overwritten.
  const interrupted = exampleCall({
    assistantOutcome: 'interrupted',
    assistantZandleOutcome: outcome({ audioForwardedAt: 5 }),
  });
  expect(reconcileAssistantZandleOutcome(interrupted, undefined, 1)).toBe(interrupted);
});

// A missing or blank summary becomes the line alone. One that already contains the line is just
// trimmed, which keeps it from appearing twice.
test.each([
  [undefined, line],
  [' ', line],
  [` Ana called. ${line} `, `Ana called. ${line}`],
  ['Ana called.', `Ana called.\n\n${line}`],
])('the owner reads the summary %j as %j', (summary, expected) => {
  const call = exampleCall({ assistantOutcome: 'asked_to_call_back_later' });
  expect(ownerDirectedCallSummary(call, summary)).toBe(expected);
  // Without the call-back outcome there is no such summary at all, whatever text was passed in.
  expect(ownerDirectedCallSummary(exampleCall(), summary)).toBeUndefined();
});
