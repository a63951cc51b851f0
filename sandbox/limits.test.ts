/*
 * Puts the hourly call limit, the count of held numbers and the daily assistant minutes to the
 * test through a staged sandbox. Each test sets up its own `stage`, which the helpers below then
 * use, so neither may run before `setStage` has resolved. `stage.pass` moves time on, which is how
 * used-up limits free themselves.
 */
import { defaultAccountLimits } from '@/domain/accounts/limits/usageState';
import { dayMs } from '@/domain/base/days';
import { signedIn } from './client';
import { friend, setStage, type Stage } from './endpoints/calls/calls.fixture';

let stage: Stage;
/**
 * The switch accepts all four limits or null, so those a test doesn't name are filled in from the
 * defaults.
 */
const limit = (limits: object) =>
  stage.turn('/limits', { limits: { ...defaultAccountLimits, ...limits } });
const place = (id: number, fields = {}) => stage.place({ requestId: `request-${id}`, ...fields });

test('the third call of two an hour is refused, whoever of the family places it', async () => {
  stage = await setStage({ demo: {} });
  await limit({ callsPerHour: 2 });
  const jonas = await signedIn(stage.sandbox, 'jonas');
  const home = { requestId: 'request-1', lineId: 'line-home', destination: friend };
  const shared = await jonas.post('/v1/workspaces/workspace%3Afamily/vizez/calls', home);
  // The second `place(2)` repeats request-2 and uses nothing up: request-1 and request-2 are the
  // two calls of this hour, so `place(3)` is the third.
  expect([shared, await place(2), await place(2)].map(({ status }) => status)).toEqual([
    200, 200, 200,
  ]);
  expect(await place(3)).toMatchObject({
    status: 429,
    body: { error: expect.stringContaining('its 2 outbound calls per hour limit'), unsent: true },
  });
  // A refused call still leaves a record, as failed, and texts don't count against the call limit.
  expect((await stage.call('request-3')).status).toBe('failed');
  const text = { requestId: 'request-text', lineId: 'line-maya', to: friend, text: 'Hi' };
  expect((await stage.maya.post('/v1/messages', text)).status).toBe(200);
  await stage.pass(3_600_000);
  expect((await place(4)).status).toBe(200);
});

test('a third number needs the place of another; a refused order holds none', async () => {
  stage = await setStage();
  const numbers = (command: string, body: object) =>
    stage.maya.post(`/v1/numbers/${command}`, body);
  const [refused, second, third] = (
    await numbers('search', { country: 'US', mode: 'browse', query: '' })
  ).body.numbers;
  await stage.turn('/carrier', { answer: 'refused' });
  expect((await numbers('purchase', refused)).body.status).toBe('failed');
  await stage.turn('/carrier', { answer: 'done' });
  const { id } = (await numbers('purchase', second)).body;
  await stage.pass(3000);
  // The line the account began with and `second` make two. Had the refused order kept its place,
  // `second` itself would have been turned away.
  expect(await numbers('purchase', third)).toMatchObject({
    status: 429,
    body: {
      error: 'This account can hold 2 phone numbers. Release a number before adding another.',
    },
  });
  await numbers('release', { lineId: id, confirmNumber: second.number });
  expect((await numbers('purchase', third)).body.status).toBe('pending');
});

test('five assistant minutes last until midnight, and direct calls go on', async () => {
  stage = await setStage();
  // Moves to the next UTC midnight, so that the minutes used below all fall within one day.
  await stage.pass(dayMs - (Date.now() % dayMs));
  await limit({ assistantMinutesPerDay: 5 });
  const ask = async (id: number) => {
    await stage.turn('/calls/next', { hold: true });
    return place(id, { objective: 'Book a table.' });
  };
  expect((await ask(1)).body.maxDurationSeconds).toBe(300);
  // The far side answers after four seconds.
  await stage.pass(124_000);
  await stage.turn('/calls/change', { callId: 'request-1', change: { status: 'completed' } });
  // Of the 124 seconds four went by unanswered, so 120 were used and 300 - 120 = 180 remain. A
  // precision of -1 allows a difference of under five seconds.
  expect((await ask(2)).body.maxDurationSeconds).toBeCloseTo(180, -1);
  // request-2 is still held and has all the remaining time set aside, so nothing is left for a
  // third.
  expect(await ask(3)).toMatchObject({ status: 429, body: { code: 'ACCOUNT_ASSISTANT_LIMIT' } });
  expect([(await stage.call('request-3')).status, (await place(4)).status]).toEqual([
    'failed',
    200,
  ]);
  await stage.pass(dayMs);
  expect((await ask(5)).body.maxDurationSeconds).toBe(300);
});
