/*
 * Covers saving a follow-up from its first revision to done, and the refusals along the way. The
 * cases share one ended call and one valid request, and each refusal is checked by both its status
 * and its message, which also fixes the order in which the checks run.
 */
import { type CallFollowUp, CallFollowUpError, saveCallFollowUp } from './callFollowUp';
import { exampleCall } from './callRecord.fixture';

const call = exampleCall();
const calls = [exampleCall({ id: 'live', status: 'in-progress' }), call];
/**
 * The blanks around the text are deliberate: the saved follow-up below has none.
 */
const request = { callId: call.id, text: ' Call back ', status: 'pending', expectedRevision: 0 };
const first: CallFollowUp = {
  callId: call.id,
  lineId: call.lineId,
  peer: call.destination,
  text: 'Call back',
  status: 'pending',
  revision: 1,
  createdAt: 5,
  updatedAt: 5,
};

test('a follow-up is saved, then done', () => {
  expect(saveCallFollowUp(request, calls, undefined, 5)).toEqual(first);
  // The done request names revision 1, the one just saved, and so yields revision 2 while
  // `createdAt` stays 5.
  const done = { ...request, status: 'done', expectedRevision: 1 };
  expect(saveCallFollowUp(done, calls, first, 9)).toEqual({
    ...first,
    status: 'done',
    revision: 2,
    updatedAt: 9,
  });
});

const unreadable = 'Enter a follow-up of up to 500 characters.';
const changed = 'This follow-up changed on another device. Refresh and review it.';

// Some rows break two rules to show which is checked first. The live call with revision 7 is told
// to wait, not that the follow-up changed; marking done with revision 1 and nothing saved is a
// conflict, while revision 0 gets as far as the last message.
test.each([
  [[request], undefined, 400, 'Invalid follow-up.'],
  [undefined, undefined, 400, 'Invalid follow-up.'],
  [{ ...request, callId: '' }, undefined, 400, unreadable],
  [{ ...request, text: '  ' }, undefined, 400, unreadable],
  [{ ...request, text: 'a'.repeat(501) }, undefined, 400, unreadable],
  [{ ...request, expectedRevision: -1 }, undefined, 400, unreadable],
  [{ ...request, callId: 'other' }, undefined, 404, 'Source call not found.'],
  [
    { ...request, callId: 'live', expectedRevision: 7 },
    undefined,
    409,
    'Wait until the call ends before saving a follow-up.',
  ],
  [request, first, 409, changed],
  [{ ...request, status: 'done', expectedRevision: 1 }, undefined, 409, changed],
  [{ ...request, status: 'done' }, undefined, 400, 'Save the follow-up before marking it done.'],
])('refuses %j over %j', (value, current, status, message) => {
  const save = () => saveCallFollowUp(value, calls, current, 9);
  expect(save).toThrow(CallFollowUpError);
  expect(save).toThrow(expect.objectContaining({ status, message }));
});

test('blanks around the text do not count', () => {
  // With its blanks the text sent is 502 characters long, so it passes only because trimming comes
  // before the limit.
  const text = 'a'.repeat(500);
  const saved = saveCallFollowUp({ ...request, text: ` ${text} ` }, calls, undefined, 5);
  expect(saved.text).toBe(text);
});
