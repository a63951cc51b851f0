/*
 * Checks the pure rules of the dial pad: which message blocks a call, when the call key is off,
 * which number a line recalls and what remains of pasted text. The tables start from a state in
 * which nothing is wrong and change a few facts per row, so a failing row points to those facts.
 */
import {
  availabilityMessage,
  callKeyState,
  dialableText,
  lastDialledByLine,
  whoCalls,
} from './dialRules';

const line = { voice: true };
/**
 * With these facts a call can be placed, so the message is empty. Each row is spread over them and
 * names just what differs.
 */
const free = { activeCall: false, endUnconfirmed: false, connected: true, line, lines: [line] };

// Rows with two obstacles fix the order of the checks: an unconfirmed end comes before the active
// call, the active call before the lost connection, and the connection before the missing line.
test.each([
  [{}, ''],
  [{ line: { voice: false } }, 'Choose a line that can call.'],
  [{ line: undefined, lines: [] }, 'Add a number to place calls.'],
  [{ line: undefined, connected: false }, 'Connect to place a call.'],
  [{ activeCall: true, connected: false }, 'Return to your call to send tones.'],
  [
    { activeCall: true, endUnconfirmed: true },
    'Call end not confirmed. New calls are unavailable.',
  ],
])('with %j the pad says "%s"', (facts, message) => {
  expect(availabilityMessage({ ...free, ...facts })).toBe(message);
});

/**
 * Nothing typed and nothing to recall keeps the key off even when calls are possible. A last
 * number alone is enough to turn it on.
 */
const idle = { busy: false, unavailable: '', typed: '', lastDialled: '' };

// For "911" and "190" the key stays on even when calls are unavailable, and for "911" also while
// busy, since the phone makes those calls. "1" and "*21" get no such exception and go off with the
// message.
test.each([
  [{}, true],
  [{ lastDialled: '+12025550119' }, false],
  [{ typed: '2025' }, false],
  [{ typed: '2025', unavailable: 'No.' }, true],
  [{ typed: '1', unavailable: 'No.' }, true],
  [{ typed: '911', unavailable: 'No.' }, false],
  [{ typed: '911', busy: true }, false],
  [{ typed: '190', unavailable: 'No.' }, false],
  [{ typed: '*21', unavailable: 'No.' }, true],
])('with %j the call key is off: %s', (facts, off) => {
  // `callKeyState` takes who would call and not the text, so `typed` is split off and passed
  // through `whoCalls`.
  const { typed, ...others } = { ...idle, ...facts };
  expect(callKeyState({ ...others, caller: whoCalls(typed) }).off).toBe(off);
});

// Line a has two outgoing calls at time 2. The second isn't newer than the one kept, so "first"
// stays, and the incoming call at 3 is passed over. Line b has only an incoming call and gets no
// entry.
test("a line's last number is that of its newest outgoing call, the first of equals", () => {
  const table = lastDialledByLine([
    { lineId: 'a', direction: 'outgoing', createdAt: 1, destination: 'older' },
    { lineId: 'a', direction: 'outgoing', createdAt: 2, destination: 'first' },
    { lineId: 'a', direction: 'outgoing', createdAt: 2, destination: 'second' },
    { lineId: 'a', direction: 'incoming', createdAt: 3, destination: 'caller' },
    { lineId: 'b', direction: 'incoming', createdAt: 3, destination: 'caller' },
  ]);
  expect([table.get('a')?.destination, table.get('b')]).toEqual(['first', undefined]);
});

// A plus survives only in front, and just once: "++44 20" gives "+4420", while "1+2*#" loses its
// plus. Digits of another script come out as 0 to 9, and a text without keys gives ''.
test.each([
  ['Tel: +1 (202) 555-0119', '+12025550119'],
  ['++44 20', '+4420'],
  ['1+2*#', '12*#'],
  ['\u0660\u0663\u0660\u0660 \u0661\u0662\u0663', '0300123'],
  ['call me', ''],
])('"%s" is pasted as "%s"', (text, pasted) => {
  expect(dialableText(text)).toBe(pasted);
});
