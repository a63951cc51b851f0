/*
 * Checks when the review of a call's contact may be dropped, and that its operations exclude one
 * another. Sessions are compared by identity: asking again for a dropped one creates another
 * object, which is how the tests tell the two apart.
 */
import {
  createCallerContactReviewSessions,
  type CallerContactReviewSession,
} from './callerContactReviewSessions';

const scope = { accountId: 'maya', workspaceIdentity: 'identity', contextKey: 'maya' };
const ofCall = { ...scope, callId: 'call' };

test.each<[string, (session: CallerContactReviewSession) => unknown, boolean]>([
  ['is idle', () => {}, false],
  ['was listened to', (session) => session.subscribe(() => {})(), false],
  ['is listened to', (session) => session.subscribe(() => {}), true],
  ['is locked', (session) => session.update({ uncertain: true }), true],
  ['has a draft', (session) => session.update({ draft: { name: '', number: '' } }), true],
])('when its call is gone, a session that %s', (_, use, kept) => {
  const sessions = createCallerContactReviewSessions();
  const session = sessions.forCall(ofCall);
  use(session);
  // Neither a call that still exists nor the emptying of another scope may drop the session,
  // whatever its state.
  sessions.retainCalls(scope, new Set(['call']));
  sessions.retainCalls({ ...scope, contextKey: 'family' }, new Set());
  expect(sessions.forCall(ofCall)).toBe(session);
  sessions.retainCalls(scope, new Set());
  expect(sessions.forCall(ofCall) === session).toBe(kept);
});

test('one operation runs at a time, and its failure is told', async () => {
  const session = createCallerContactReviewSessions().forCall(ofCall);
  session.editDraft({ name: 'Ola' });
  const save = jest.fn(() => Promise.reject(new Error('No answer')));
  const run = () => session.run(save, (error) => ({ uncertain: true, message: String(error) }));
  const runs = [run(), run()];
  // `run` sets busy at once but starts the operation in a microtask, so both calls are made before
  // `save` is, and the second returns early.
  expect([session.getSnapshot().busy, save.mock.calls.length]).toEqual([true, 0]);
  await Promise.all(runs);
  expect(save).toHaveBeenCalledTimes(1);
  expect(session.getSnapshot()).toMatchObject({ busy: false, message: 'Error: No answer' });
  // `editDraft` had no draft to change, so it must not have created one.
  expect(session.getSnapshot().draft).toBeUndefined();
});
