/*
 * Checks how number texts become E.164 numbers, from a single text under one country up to a
 * contact's whole list under several. The later tests cover the cache beneath: what it remembers,
 * what is too long for it and what it drops when full. Readings are shared across the module, so
 * the cache tests use readers of their own that record each call.
 */
import {
  canonicalVizezNumber,
  clearContactNumberCache,
  NUMBER_CACHE_ENTRIES,
  rememberNumberReadings,
  resolveCallerNumber,
  resolveContactNumber,
  resolveContactNumbers,
  resolveScreeningAddress,
} from './numberResolution';

describe('reading one number', () => {
  // A number with a plus ignores the country given, and a national one without a known country has
  // no reading. An extension or a word in the text rules it out here.
  test.each([
    ['  +1 415-555-2671 ', undefined, '+14155552671'],
    ['(415) 555-2671', 'us', '+14155552671'],
    ['020 7946 0958', 'GB', '+442079460958'],
    ['+44 20 7946 0958', 'US', '+442079460958'],
    ['(415) 555-2671', undefined, undefined],
    ['(415) 555-2671', '', undefined],
    ['(415) 555-2671', 'ZZ', undefined],
    ['+1 415 555 2671 ext. 5', undefined, undefined],
    ['call +1 415 555 2671', 'US', undefined],
    ['+1 415 555', undefined, undefined],
    ['  ', 'US', undefined],
  ])('%j in %s is %s', (text, country, number) => {
    expect(resolveContactNumber(text, country)).toBe(number);
  });

  // No numbering plan has +999, so these stand or fall by the E.164 shape alone: spaces, a leading
  // zero, 7 digits or 16 are too much or too little.
  test.each([
    [' +99912345678 ', '+99912345678'],
    ['+999 1234 5678', undefined],
    ['+09912345678', undefined],
    ['+9991234', undefined],
    ['+9991234567890123', undefined],
    ['+1 415 555 2671 ext. 5', undefined],
  ])('a caller %j counts as %s', (text, number) => {
    expect(resolveCallerNumber(text)).toBe(number);
  });
});

// The whole text is tried first, and only if that fails is the extension cut off. A hyphen doesn't
// mark one, so 901820-204 keeps its last digits. In "1-800-FLOWERS 24" the cut leaves 1-800, which
// is no number.
test.each([
  ['+1 202-555-0107 ext. 204', '+12025550107'],
  ['(202) 555-0107 (ext. 204)', '+12025550107'],
  ['202.555.0107x204', '+12025550107'],
  ['2025550108,,884422#', '+12025550108'],
  ['2025550108,,884422#,,12#', '+12025550108'],
  ['2025550108;204', '+12025550108'],
  ['+49 30 901820 Durchwahl 204', '+4930901820'],
  ['+33 1 42 68 53 00 poste 204', '+33142685300'],
  ['+7 495 123-45-67 доб. 204', '+74951234567'],
  ['+44 20 7946 0958 #204', '+442079460958'],
  ['+49 30 901820-204', '+4930901820204'],
  ['1-800-FLOWERS 24', undefined],
  ['*67 202 555 0107', undefined],
  ['911 ext. 2', undefined],
  ['room 5, 202 555 0107', undefined],
])('the number saved as %j is %s', (text, number) => {
  expect(canonicalVizezNumber(text, ['US'])).toBe(number);
});

describe('reading under several countries', () => {
  // A mobile number of the one country, and a landline of the other.
  const national = '0401 234 567';

  test("its writer's own country has a number, or else the only other one that can", () => {
    expect(resolveScreeningAddress(national, ['AU', 'DE'])).toBe('+61401234567');
    expect(resolveScreeningAddress(national, ['DE', 'AU'])).toBe('+49401234567');
    expect(resolveScreeningAddress(national, ['US', 'AU'])).toBe('+61401234567');
    // The US comes first and has no such number, and the other two read it differently, so neither
    // wins.
    expect(resolveScreeningAddress(national, ['US', 'AU', 'DE'])).toBe('ambiguous');
    expect(resolveScreeningAddress(national, [])).toBe('unresolved');
    expect(resolveScreeningAddress('+61 401 234 567', ['AU', 'DE'])).toBe('+61401234567');
  });

  test('a contact keeps only its sure numbers, each once', () => {
    const vizezNumbers = [national, '+14155552671', ' ', '415 555 2671', 'no number'];
    // The blank country is ignored. The national number is ambiguous between AU and DE and drops
    // out, and the two spellings of the US number become one.
    expect(resolveContactNumbers({ vizezNumbers }, ['US', 'AU', '', 'DE'])).toEqual([
      '+14155552671',
    ]);
    expect(
      resolveContactNumbers({ vizezNumbers: [], vizezNumber: '415 555 2671' }, ['US']),
    ).toEqual(['+14155552671']);
    // A list holding only a blank text still isn't empty, so the single number isn't used in its
    // place.
    expect(resolveContactNumbers({ vizezNumbers: [' '], vizezNumber: '+14155552671' }, [])).toEqual(
      [],
    );
  });
});

test('readings are remembered, also those of no number, until the caches are cleared', () => {
  const asked: string[] = [];
  const read = rememberNumberReadings((text) => {
    asked.push(text);
    return text === 'known' ? 1 : undefined;
  });

  expect([read('known'), read('known'), read('none'), read('none')]).toEqual([
    1,
    1,
    undefined,
    undefined,
  ]);
  expect(asked).toEqual(['known', 'none']);

  // One character over the longest key that is kept, so it is read anew each time.
  const long = 'x'.repeat(513);
  read(long);
  read(long);
  expect(asked).toEqual(['known', 'none', long, long]);

  clearContactNumberCache();
  read('known');
  expect(asked.at(-1)).toBe('known');
});

test('a full cache forgets the reading used longest ago', () => {
  let asked = 0;
  const read = rememberNumberReadings(() => (asked += 1));
  for (let entry = 0; entry < NUMBER_CACHE_ENTRIES; entry += 1) read(String(entry));
  // Using 0 again makes 1 the oldest, so the next new text pushes out 1.
  read('0');
  read('one more');

  asked = 0;
  read('0');
  read('2');
  expect(asked).toBe(0);
  // Asked last, because reading 1 again pushes out 2, the oldest by then.
  read('1');
  expect(asked).toBe(1);
});
