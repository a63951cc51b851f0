/*
 * Follows an outbound task from its request to its end. A request is planned into a task plus
 * separate secrets, then reports about its calls and changes of phase are applied one after
 * another, each giving the task for the next step. Tables cover how a finished call decides the
 * task's status and which requests are refused, and the last tests cover the responsible party,
 * the limit on facts and the playing time of keys. Times are plain numbers passed in, so no real
 * clock is involved.
 */
import type { OutboundTask } from './outboundTask';
import { resultSchemaErrors } from './resultErrors';
import { planOutboundTask, planResponsibleParty } from './taskPlanning';
import { taskAfterCall, taskWithPhase } from './taskProgress';
import { dtmfPlaybackMs, factRefusal } from './taskTools';

const voice = { id: 'voice', number: '+12025550143', country: 'US', voice: true };
/**
 * Cannot place calls, so it serves both as a line to be refused and as one of the account's own
 * numbers.
 */
const texts = { id: 'texts', number: '+12025550149', country: 'US', voice: false };
const context = {
  lines: [voice, texts],
  responsibleParty: { name: 'Maya' },
  now: 0,
  hardLimitSeconds: 1800,
};
const pin = { value: '4711', description: ' The PIN ' };

/**
 * Builds a valid request, with the number in national form and spaces around the objective to show
 * that both are tidied.
 */
const plan = (fields: object = {}, given: object = {}) =>
  planOutboundTask(
    {
      requestId: 'request-1',
      lineId: 'voice',
      destination: '(202) 555-0119',
      objective: ' Book. ',
      ...fields,
    },
    { ...context, ...given },
  );

/**
 * Stands in for placing a call: reports are matched to the task by the call id of its attempts.
 */
const dialed = (task: OutboundTask, callId: string) => ({
  ...task,
  attempts: [...task.attempts, { callId }],
});

test('a task finds the line busy, tries again, waits on hold and completes', () => {
  const resultSchema = { type: 'object', required: ['time'] };
  const retry = { onBusyOrNoAnswer: { maxAttempts: 2, backoffMinutes: 5 } };
  const planned = plan({ retry, resultSchema, permittedDisclosures: { pin } });
  expect(planned).toMatchObject({
    secrets: { pin: '4711' },
    task: {
      destination: '+12025550119',
      objective: 'Book.',
      maxDurationSeconds: 1800,
      responsibleParty: { callbackNumber: voice.number },
    },
  });
  // The disclosed value may appear only in the secrets, never anywhere in the task itself.
  expect(JSON.stringify(planned.task)).not.toContain('4711');

  // Busy at 1000 with a wait of 5 minutes: 1000 + 300,000 = 301,000.
  let task = taskAfterCall(dialed(planned.task, 'first'), { id: 'first', status: 'busy' }, 1000);
  expect(task).toMatchObject({ status: 'queued', nextAttemptAt: 301_000 });
  task = dialed(task, 'second');
  // This was the second of two attempts, so the task ends as busy. The result is not kept, and the
  // steps below go on from the dialed task.
  expect(taskAfterCall(task, { id: 'second', status: 'busy' }, 0)).toMatchObject({
    status: 'busy',
    resultStatus: 'complete',
  });
  // A late report about the first call, or one that the second is still queued, must return the
  // very same object, which toBe checks.
  for (const call of [
    { id: 'first', status: 'ringing' },
    { id: 'second', status: 'queued' },
  ])
    expect(taskAfterCall(task, call, 0)).toBe(task);
  // No call has been answered yet, so the phase is ignored.
  expect(taskWithPhase(task, 'ivr', 0)).toBe(task);

  task = taskAfterCall(task, { id: 'second', status: 'in-progress' }, 400_000);
  // On hold from 410,000 until somebody speaks at 425,000, which gives the 15,000 ms of hold time
  // below.
  task = taskWithPhase(taskWithPhase(task, 'on_hold', 410_000), 'with_human', 425_000);
  task = taskAfterCall(task, { id: 'second', status: 'completed' }, 500_000);
  expect([task.status, task.timings]).toEqual([
    'completed',
    { holdMs: 15_000, answeredAt: 400_000, humanAt: 425_000, endedAt: 500_000 },
  ]);
  expect([{ time: '7 pm' }, {}].map((result) => resultSchemaErrors(resultSchema, result))).toEqual([
    [],
    ['$.time is required'],
  ]);
});

// A failed call counts as a failed task only if it was never answered. With answeredAt set, the
// task is completed and its result is still pending.
test.each<[Partial<OutboundTask>, object, object]>([
  [
    {},
    { status: 'failed' },
    { status: 'failed', failure: 'The call could not connect.', resultStatus: 'complete' },
  ],
  [
    { attempts: [{ callId: 'call', answeredAt: 1 }] },
    { status: 'failed' },
    { status: 'completed', resultStatus: 'pending' },
  ],
  [
    { cancelRequestedAt: 1 },
    { status: 'canceled' },
    { status: 'canceled', resultStatus: 'complete' },
  ],
  [
    { end: { outcome: 'refused', reason: 'They said no.' } },
    {},
    { status: 'failed', failure: 'They said no.' },
  ],
  [{ end: { outcome: 'voicemail', reason: '' } }, {}, { status: 'voicemail' }],
  [{}, { assistantOutcome: 'interrupted' }, { status: 'interrupted' }],
  [
    {},
    { assistantOutcome: 'budget_reached' },
    { status: 'completed', failure: "The call reached the task's maximum duration." },
  ],
])('a task with %j whose call ends with %j', (fields, call, expected) => {
  // The row's fields are spread last, so that a row can replace the attempts as a whole.
  const task = { ...dialed(plan().task, 'call'), ...fields };
  expect(taskAfterCall(task, { id: 'call', status: 'completed', ...call }, 9)).toMatchObject(
    expected,
  );
});

// JSON.parse makes __proto__ an ordinary key; written in an object literal it would set the
// prototype, and the name would never reach the check. The tag with odd spacing and capitals must
// be caught as well.
test.each<[object, number, string]>([
  [{ requestId: 'short' }, 400, 'Provide a requestId'],
  [{ objective: '  ' }, 400, 'Describe what'],
  [{ context: '< / TASK >' }, 400, 'cannot contain <task>'],
  [
    { permittedDisclosures: JSON.parse(`{"__proto__":${JSON.stringify(pin)}}`) },
    400,
    'Name each permitted',
  ],
  [{ permittedDisclosures: { pin: { ...pin, value: 'a\nb' } } }, 400, 'control characters'],
  [{ resultSchema: null }, 400, '$ is not a schema object'],
  [{ lineId: 'texts' }, 403, 'voice-capable'],
  [{ destination: '911' }, 400, 'emergency call'],
  [{ destination: '+19005550100' }, 403, 'premium-rate'],
  [{ destination: texts.number }, 403, 'your own numbers'],
])('a request with %j is refused', (fields, status, words) => {
  expect(() => plan(fields)).toThrow(
    expect.objectContaining({ status, message: expect.stringContaining(words) }),
  );
});

test('no task starts without somebody responsible', () => {
  expect(() => plan({}, { responsibleParty: undefined })).toThrow('Set the responsible party');
  // The name is trimmed before it is measured, so three spaces count as empty.
  expect(() => planResponsibleParty({ name: '   ' })).toThrow('Give a name of 1 to 80 characters.');
  expect(planResponsibleParty({ name: ' Maya ' })).toEqual({ name: 'Maya' });
});

test('a full list of facts can be changed but not added to', () => {
  const facts = Object.fromEntries(
    Array.from({ length: 50 }, (_, index) => [`fact ${index}`, 'x']),
  );
  // Every plain object inherits toString, so only a lookup of own keys sees it as a new fact. It
  // is refused at 50 facts, while the existing fact 1 can still be changed.
  expect(['fact 1', 'toString'].map((name) => factRefusal(name, 'y', facts))).toEqual([
    undefined,
    'A task keeps at most 50 facts.',
  ]);
});

// The three keys and the two pauses, w and W, add up to 2550 ms.
test('pauses play longer than keys', () => expect(dtmfPlaybackMs('12w#W')).toBe(2550));
