/*
 * Checks how a change of text becomes a code, first through the pure `enteredCode`, then through
 * `ReportedCode`, which remembers the last report between changes.
 */
import { enteredCode, ReportedCode } from './codeEntry';

// The columns are title, previous code, new text, expected code and completeness. From '12' to
// '12654321' the text grows by six, so the inserted '654321' replaces everything.
test.each([
  ['a filled-in code', '', '123456', '123456', true],
  ['a code pasted after two digits', '12', '12654321', '654321', true],
  ['a code pasted after three digits', '123', '123456789', '456789', true],
  ['a code pasted before two digits', '12', '65432112', '654321', true],
  ['groups joined by a hyphen', '', '123-456', '123456', true],
  ['a code pasted over a full one', '123456', '654321', '654321', false],
  ['five pasted digits', '', '12345', '12345', false],
  ['seven pasted digits', '', '1234567', '123456', false],
  ['the sixth digit', '12345', '123456', '123456', true],
  ['a seventh digit', '123456', '1234567', '123456', false],
  ['a deleted digit', '123456', '12345', '12345', false],
  ['a letter', '12', '12x', '12', false],
])('%s', (_, previous, text, code, complete) => {
  expect(enteredCode(text, previous, 6)).toEqual({ code, complete });
});

// '1' is an older report, so drawing it leaves '123' as the base, and '1234' adds one digit.
test('digits typed faster than the owner draws them still come one by one', () => {
  const reported = new ReportedCode('');
  reported.enter('1', 6);
  reported.enter('12', 6);
  reported.enter('123', 6);
  reported.drawn('1');
  expect(reported.enter('1234', 6)).toEqual({ code: '1234', complete: false });
});

// Drawing '' resets the base; against the old full code the same digits wouldn't count as
// complete.
test('after the owner has emptied the field a code starts anew', () => {
  const reported = new ReportedCode('');
  expect(reported.enter('123456', 6).complete).toBe(true);
  reported.drawn('123456');
  reported.drawn('');
  expect(reported.enter('123456', 6)).toEqual({ code: '123456', complete: true });
});
