/*
 * Tells each run of `hangUpAndEnd` as a line of text, such as `0 [], 2 end`, where the number is
 * the second and the brackets hold the failures it resolved with. The attempts on the service are
 * scripted, and fake time runs for an hour so that late retries show up as well. The last tests
 * cover an app that is in the background.
 */
import { RequestTimeout } from '@/api';
import { pause } from '@/platform/pause';
import { NetworkFailure } from '@/platform/networkFailure';
import { simulatedPhone } from '@/platform/simulated/phone';
import { answered, pass } from '../steps.fixture';
import { hangUpAndEnd, type EndOptions } from './hangUpAndEnd';

jest.useFakeTimers({ now: 0 });

/** How one attempt on the service goes. */
type Attempt = { after?: number; fails?: Error; unsent?: true };

const ok: Attempt = {};
const busy = (retryAfter?: string): Attempt => ({ fails: answered(503, { retryAfter }) });
/**
 * An attempt that was not sent may be followed by two more, a sent one with an unknown outcome by
 * one.
 */
const offline: Attempt = { fails: new NetworkFailure(), unsent: true };
const refused: Attempt = { fails: answered(404) };

/** Everything that happens, each with its second. */
async function story(attempts: Attempt[], order?: EndOptions['order'], legFails = false) {
  // The fake clock runs on from row to row, so seconds are counted from here.
  const began = Date.now();
  const told: string[] = [];
  const tell = (what: string) => void told.push(`${(Date.now() - began) / 1000} ${what}`);
  const hangUp = async () => {
    tell('hang up');
    if (legFails) throw new Error('leg');
  };
  const server = async (onSent: () => void) => {
    // An attempt beyond the scripted ones throws here, before it can tell `end`.
    const { after, fails, unsent } = attempts.shift()!;
    tell('end');
    if (!unsent) onSent();
    if (after) await pause(after * 1000);
    if (fails) throw fails;
  };
  void hangUpAndEnd(hangUp, server, { order, unconfirmed: () => tell('UNCONFIRMED') }).then(
    (failures) => tell(`[${failures.map((failure) => (failure as Error).message)}]`),
  );
  await pass(3_600_000);
  expect(jest.getTimerCount()).toBe(0);
  // With both sides at once every story opens with these two entries, so the rows leave them out.
  // "Server first" opens with `0 end` and is kept whole.
  return told.join(', ').replace(/^0 hang up, 0 end, /, '');
}

// `busy('5')` was sent, so it gets one retry after 5 seconds, and a second 503 makes it
// unconfirmed. A wait of 120 seconds is over the limit of 60 for a sent request, but is kept for
// an unsent one. On a retry, 404 settles the matter silently, while 429 says nothing of the call
// and is told as unconfirmed.
test.each<[string, Attempt[], string]>([
  ['succeeds', [ok], '0 []'],
  ['is refused', [refused], '0 [404]'],
  ['is answered 408', [{ fails: answered(408) }], '0 [408]'],
  ['is stopped by its guard', [{ fails: new Error('guard'), unsent: true }], '0 [guard]'],
  ['succeeds when repeated', [busy(), ok], '0 [], 2 end'],
  ['stays unknown', [busy('5'), busy('5')], '0 [], 5 end, 5 UNCONFIRMED'],
  ['asks for a minute', [busy('60'), ok], '0 [], 60 end'],
  ['asks for too long', [busy('120')], '0 [], 0 UNCONFIRMED'],
  ['asks for a date', [busy('Fri, 01 Jan 2100'), ok], '0 [], 2 end'],
  ['asks for long before it left', [{ ...busy('120'), unsent: true }, ok], '0 [], 120 end'],
  ['never leaves', [offline, offline, offline], '0 [], 2 end, 4 end, 4 UNCONFIRMED'],
  ['is refused when repeated', [offline, refused], '0 [], 2 end'],
  ['is put off when repeated', [offline, { fails: answered(429) }], '0 [], 2 end, 2 UNCONFIRMED'],
  ['times out', [{ after: 55, fails: new RequestTimeout() }, ok], '55 [], 57 end'],
])('both sides at once, and the end %s', async (_, attempts, told) => {
  // Entries of the same second may come in another order: a wait that is too long is told as
  // unconfirmed before the result is returned.
  const sorted = (text: string) => text.split(', ').sort();
  expect(sorted(await story(attempts))).toEqual(sorted(told));
});

// The head start is 3 seconds. A refusal within it is returned, but one at second 4 comes after
// the result and can only be told as unconfirmed. A 503 at second 4 is retried at 6.
test.each<[string, Attempt[], string]>([
  ['answers in time', [{ after: 1 }], '0 end, 1 hang up, 1 []'],
  ['refuses in time', [refused], '0 end, 0 hang up, 0 [404]'],
  ['is busy', [busy(), busy()], '0 end, 0 hang up, 0 [], 2 end, 2 UNCONFIRMED'],
  ['answers late', [{ after: 4 }], '0 end, 3 hang up, 3 []'],
  ['refuses late', [{ ...refused, after: 4 }], '0 end, 3 hang up, 3 [], 4 UNCONFIRMED'],
  ['is busy late', [{ ...busy(), after: 4 }, ok], '0 end, 3 hang up, 3 [], 6 end'],
  ['never answers', [{ after: 600 }], '0 end, 3 hang up, 3 [], 58 UNCONFIRMED'],
])('the service first, and it %s', async (_, attempts, told) => {
  expect(await story(attempts, 'server first')).toBe(told);
});

// A failed hang-up also rules out a later retry, so the 503 is returned beside it.
test.each<[Attempt, EndOptions['order'], string]>([
  [ok, 'together', '0 [leg]'],
  [busy(), 'together', '0 [leg,503]'],
  [{ after: 4 }, 'server first', '0 end, 3 hang up, 3 [leg]'],
])('a leg that cannot be ended is always told at once (%#)', async (attempt, order, told) => {
  expect(await story([attempt], order, true)).toBe(told);
});

test.each([
  ['the app is left during its head start', () => {}, simulatedPhone.background],
  ['End was pressed outside the app', simulatedPhone.background, () => {}],
])('the service first, and no timer runs as %s', async (_, before, during) => {
  before();
  const hangUp = jest.fn(async () => {});
  const ending = hangUpAndEnd(hangUp, () => new Promise(() => {}), { order: 'server first' });
  during();
  // No time passes here, so the hang-up cannot have come from the 3-second timer.
  await pass();
  expect(hangUp).toHaveBeenCalledTimes(1);
  expect(await ending).toEqual([]);
  // Coming back must not hang up again, and it also resets the shared phone for the next row.
  simulatedPhone.foreground();
  await pass(3_600_000);
  expect(hangUp).toHaveBeenCalledTimes(1);
});
