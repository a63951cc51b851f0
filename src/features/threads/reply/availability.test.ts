/*
 * Tests what may stand in the way of a reply: the availability check with its cache, the state of
 * the connection and the words in the empty field. The hooks run on fake timers, which also move
 * `Date.now`, so `pass` can carry them across the debounce, the 30 s of the cache and the 5 s
 * before "offline".
 */
import { smsOptedOutGuidance, type SmsReplyAvailability } from '@/domain';
import { ana, text, work } from '@/presentation/records.fixture';
import { act, renderHook } from '@/state/renderHook.fixture';
import { fieldState, useReplyConnection } from './fieldState';
import { useSmsReplyAvailability } from './useSmsReplyAvailability';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/**
 * Lets pending promises and timers settle inside `act`. Even with 0 ms it is needed after opening
 * a hook, or the answer has not been drawn yet.
 */
async function pass(ms = 0) {
  const quiet = jest.spyOn(console, 'error').mockImplementation(() => {});
  await act(() => jest.advanceTimersByTimeAsync(ms));
  quiet.mockRestore();
}

type Inputs = Parameters<typeof useSmsReplyAvailability>[0];

/**
 * Makes a new `check` for each call. The cache keeps its entries per check function, so one test
 * can't be served by the answers of another.
 */
function ask(answer: () => Promise<SmsReplyAvailability>, more?: Partial<Inputs>) {
  const check = jest.fn(answer);
  const props: Inputs = { lineId: work.id, to: ana, check, messages: [], ...more };
  const open = () => renderHook(useSmsReplyAvailability, { props });
  return { check, props, open };
}

test('an answer serves for 30 s, unless the owner or a consent text asks anew', async () => {
  const { check, props, open } = ask(async () => ({ _tag: 'RecipientFirst' }));
  const hook = open();
  // Until the answer is there, the reply is not blocked.
  expect(hook.current).toMatchObject({ checking: true, blocked: false });
  await pass();
  expect(hook.current).toMatchObject({ checking: false, blocked: true });

  const first = text({ id: 'first', recipientInitiated: true, createdAt: 1 });
  const second = text({ id: 'second', recipientInitiated: true, createdAt: 2 });
  const stop = text({ id: 'stop', smsConsentEvent: 'stop', createdAt: 3 });
  // Each number is the total of checks so far. A second view shares the first answer (1) and
  // `retry` asks anew (2). The first text from the recipient changes the revision (3), a second
  // one doesn't (3), and the STOP does (4). A view without messages has another revision than the
  // one kept (5), and after 30 s the entry has run out (6).
  const steps: [() => unknown, number][] = [
    [open, 1],
    [() => hook.current.retry(), 2],
    [() => hook.rerender({ ...props, messages: [first] }), 3],
    [() => hook.rerender({ ...props, messages: [first, second] }), 3],
    [() => hook.rerender({ ...props, messages: [first, second, stop] }), 4],
    [open, 5],
    [() => pass(30_000).then(open), 6],
  ];
  for (const [step, asked] of steps) {
    await step();
    await pass();
    expect(check).toHaveBeenCalledTimes(asked);
  }
});

// The service gives the same answer in both rows. After a STOP the guidance for opted-out
// recipients takes its place, while after a START the answer stands as it is.
test.each([
  ['stop', { _tag: 'Refused', message: smsOptedOutGuidance }],
  ['start', { _tag: 'RecipientFirst' }],
] as const)(
  'after a text that says "%s", the owner reads what they have to send',
  async (said, result) => {
    const messages = [text({ id: 'last', smsConsentEvent: said, createdAt: 1 })];
    const hook = ask(async () => ({ _tag: 'RecipientFirst' }), { messages }).open();
    await pass();
    expect(hook.current).toMatchObject({ blocked: true, result });
  },
);

test('a failed check blocks nothing', async () => {
  const hook = ask(() => Promise.reject(new Error('down'))).open();
  await pass();
  expect(hook.current).toMatchObject({
    blocked: false,
    error: expect.stringContaining('still try'),
  });
});

test('only the number that is left standing is asked about', async () => {
  const { check, props, open } = ask(async () => ({ _tag: 'Ready' }), { debounceMs: 300 });
  const hook = open();
  await pass(299);
  // The number changes 1 ms before the debounce of 300 ms ends, so the wait starts over and the
  // first number is never asked about.
  hook.rerender({ ...props, to: '+12025550199' });
  await pass(300);
  expect(check.mock.calls).toEqual([['+12025550199', work.id]]);
});

test('a lost connection is called offline after five seconds without a break', async () => {
  const hook = renderHook((up: boolean) => useReplyConnection(up, up), { props: false });
  await pass(5000);
  expect(hook.current).toBe('offline');
  hook.rerender(true);
  expect(hook.current).toBe('online');
  hook.rerender(false);
  // The earlier five seconds don't count towards this break: 4999 ms after the new one began it is
  // still "connecting".
  await pass(4999);
  expect(hook.current).toBe('connecting');
});

test.each([
  [{ draftsLoaded: false, line: undefined }, 'Restoring draft…', false],
  [{ line: undefined, loading: true }, 'Connecting…', false],
  [{ line: undefined }, 'This line is no longer available', false],
  [{ line: { sms: false } }, "This line can't send texts", false],
  [{ answerable: false }, "This sender can't be answered", false],
  [{}, 'Connect to send', true],
])('offline and with %j the field says %j', (facts, placeholder, editable) => {
  const line = { sms: true };
  // Every row starts from an offline field that could otherwise send, so the first five show that
  // their obstacle is named before the connection. The last shows that a draft can still be
  // written offline.
  const usual = { draftsLoaded: true, line, answerable: true, connection: 'offline' } as const;
  expect(fieldState({ ...usual, ...facts }, 'Text')).toEqual({ placeholder, editable });
});
