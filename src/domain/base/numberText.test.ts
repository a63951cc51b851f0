/*
 * Puts the same texts through four readers of numbers and expects one answer from all of them,
 * whatever unseen marks, dashes, blanks or digits a text holds. The one difference allowed is an
 * extension, which only the reader of saved numbers may leave out. A last table holds emergency
 * numbers in such writings: they must still be recognised, refused as a destination and left as
 * typed.
 */
import {
  formatDialInput,
  formatVizezNumber,
  isEmergencyNumber,
  normalizeDestination,
  numberCharacters,
  resolveCallerNumber,
  resolveContactNumber,
  resolveScreeningAddress,
} from '..';

/** What each reader of numbers makes of a text. */
function readings(text: string, country: string) {
  // This reader refuses by throwing, the next two by returning nothing. Both become 'unresolved'
  // so that one expected value fits all four; the screening reader has to return that word itself.
  const dialled = () => {
    try {
      return normalizeDestination(text, country).number;
    } catch {
      return 'unresolved';
    }
  };
  // The extension test reverses this list to single out the screening reader, so that one has to
  // stay last.
  return [
    dialled(),
    resolveContactNumber(text, country) ?? 'unresolved',
    resolveCallerNumber(text, country) ?? 'unresolved',
    resolveScreeningAddress(text, [country]),
  ];
}

// numberText maps the full-width ０, U+FF10, to U+0030 by taking off 0xFEE0, and U+0669 to 9, its
// remainder by 16.
test.each([
  ['\u202a+1 202-555-0177\u202c', 'GB', '+12025550177'],
  ['(202)\u00a0555\u20110177', 'US', '+12025550177'],
  ['202\u2212555\u22120177\t', 'US', '+12025550177'],
  ['\u200e+44\u202f7911\u2009123456', 'US', '+447911123456'],
  ['07911\u2013123456', 'GB', '+447911123456'],
  ['\ufeff+49 151\u200b2345\u20606789', 'US', '+4915123456789'],
  ['\u20680151\u30002345-6789\u2069', 'DE', '+4915123456789'],
  ['\u202d+33 6 12\u201434\u201456\u201478', 'US', '+33612345678'],
  ['06\u00a012\u00a034\u00a056\u00a078', 'FR', '+33612345678'],
  [
    '+\u0669\u0662 \u0663\u0660\u0660 \u0661\u0662\u0663\u0664\u0665\u0666\u0667',
    'US',
    '+923001234567',
  ],
  ['\u06f0\u06f9\u06f1\u06f2 \u06f3\u06f4\u06f5 \u06f6\u06f7\u06f8\u06f9', 'IR', '+989123456789'],
  ['（０９０）１２３４－５６７８', 'JP', '+819012345678'],
  ['＋８１９０１２３４５６７８', 'US', '+819012345678'],
  // As Mexico wrote its mobiles until 2019.
  ['+52 1 55 1234 5678', 'US', '+525512345678'],
  ['0052 1 (55) 1234-5678', 'DE', '+525512345678'],
  // A note's mark is none of the number's digits.
  ['202-555-0177\u00b9', 'US', 'unresolved'],
  ['\u202aTom\u202c', 'US', 'unresolved'],
])('%j in %s is %s to every reader', (text, country, number) => {
  expect(readings(text, country)).toEqual(Array(4).fill(number));
  const isNumber = number !== 'unresolved';
  // The formatter is given no country, so only texts with a calling code of their own are
  // compared. A full-width plus isn't matched here, and its row skips this check.
  if (isNumber && text.includes('+')) {
    expect(formatVizezNumber(text)).toBe(formatVizezNumber(number));
  }
  expect(isEmergencyNumber(text)).toBe(false);
});

test('an extension is left out only of a saved number, as whoever it reaches isn’t the office', () => {
  const [saved, ...typed] = readings(
    '\u202a+1 202\u2011555\u20110177 ext. 5\u202c',
    'US',
  ).reverse();
  expect(typed).toEqual(Array(3).fill('unresolved'));
  expect(saved).toBe('+12025550177');
});

// The last two rows are near misses. numberCharacters would drop the "a" and leave 911, so it
// can't settle alone what an emergency number is.
test.each([
  ['\u202a911\u202c', true],
  ['\u2066+1\u200b12\u2069', true],
  ['9\u20111\u20111', true],
  ['9\u00a01\u20091', true],
  ['\u0669\u0661\u0661', true],
  ['９１１', true],
  ['\u202a9110\u202c', false],
  ['\u202a911a\u202c', false],
])('%j as an emergency number: %s', (text, expected) => {
  expect(isEmergencyNumber(text)).toBe(expected);
  if (!expected) return;
  expect(() => normalizeDestination(text)).toThrow('Use the system Vuvov app');
  expect(formatDialInput(text, 'US')).toBe(text);
  // What the system's dialer is opened with.
  expect(numberCharacters(text)).toMatch(/^(911|\+112)$/);
});
