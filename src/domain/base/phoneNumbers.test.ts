/*
 * Holds readValidWholeNumber, with its quicker path for plain US numbers, to what readWholeNumber
 * and isValid give for the same texts.
 */
import { readValidWholeNumber, readWholeNumber, type Region } from './phoneNumbers';

const writings: [string, Region?][] = [
  ['+1 $1 $2-$3'],
  ['+1 ($1) $2-$3', 'GB'],
  ['$1.$2.$3', 'US'],
  ['1 ($1) $2-$3', 'US'],
  ['+$1$2$3', 'US'],
  ['$1$2$3', 'CA'],
  ['$1$2$3'],
];

test('every area code of the North American plan reads as the library alone reads it', () => {
  const numbers = Array.from({ length: 900 }, (_, code) => 100 + code).flatMap((area) =>
    ['5550143', '2345678', '0234567'].map((rest) => `${area}${rest}`),
  );
  // Makes 5400 texts: 900 area codes with three endings, each once in E.164 and once in a writing.
  // Three and seven share no factor, so within seven area codes each ending meets every writing.
  const texts = numbers.flatMap((number, place): [string, Region?][] => {
    const [writing, region] = writings[place % writings.length]!;
    return [[`+1${number}`], [number.replace(/(...)(...)(....)/, writing), region]];
  });
  const read = texts.map((text) => readValidWholeNumber(...text));
  const expected = texts
    .map((text) => readWholeNumber(...text))
    .map((n) => (n?.isValid() ? n : null));
  expect(read.map((n) => [n?.number, n?.country])).toEqual(
    expected.map((n) => [n?.number, n?.country]),
  );
  // Without this, two lists of nothing but undefined would agree as well.
  expect(read.map((n) => n?.country)).toEqual(
    expect.arrayContaining(['US', 'CA', 'JM', undefined]),
  );
});
