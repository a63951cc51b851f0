/*
 * Checks that the ending taken from a written number agrees with that of the number the library
 * reads, and that the shared reader reads only texts whose endings meet. The first test builds its
 * numbers for each region from the library's example and from generated digits of the listed
 * lengths.
 */
import examples from 'libphonenumber-js/examples.mobile.json';
import metadata from 'libphonenumber-js/metadata.max.json';
import { callingCode, readWholeNumber, regions } from '../base/phoneNumbers';
import { endingOf, endingOfText, readerOfShared } from './sharedNumbers';

/** A series that is as good as random, and the same every time. */
function digitSeries() {
  // The state lives on between calls, so each call continues the series. From 7 it goes to 337,897
  // and then 1,278,240,558, which gives the digits 7 and 8. The products stay below 2^53 and are
  // therefore exact.
  let state = 7;
  return (length: number) => {
    let digits = '';
    while (digits.length < length) digits += (state = (state * 48_271) % 2_147_483_647) % 10;
    return digits;
  };
}

test('a text ends as the number that the library reads in it, in every country and way of writing', () => {
  const next = digitSeries();
  const faults: string[] = [];
  let checked = 0;
  for (const region of regions) {
    const code = callingCode(region);
    const lengths = metadata.countries[region]![3] as number[];
    const subscribers = [examples[region]!, ...lengths.flatMap((one) => [next(one), next(one)])];
    for (const national of subscribers) {
      const international = code.slice(1) + national;
      const texts = [national, `0${national}`, national.slice(1), international].concat(
        ['+', '00', '011'].map((prefix) => prefix + international),
        `${code} (0)${national}`,
      );
      for (const text of texts) {
        const number = readWholeNumber(text, region);
        // Many generated digits form no valid number. They are passed over, and the count at the
        // end shows that enough were compared.
        if (!number?.isValid()) continue;
        checked += 1;
        // A doubtful text gets its ending from this callback and so agrees by itself. The
        // comparison tells something only where the ending comes from the digits.
        if (endingOfText(text, () => number.number) !== endingOf(number.number)) faults.push(text);
      }
    }
  }
  expect(faults).toEqual([]);
  expect(checked).toBeGreaterThan(1000);
});

test('only numbers that two texts may name are read', () => {
  const read = jest.fn((text: string) => readWholeNumber(text, 'US')?.number);
  const office = ['(415) 555-2671', '+14155552671'];
  const readShared = readerOfShared([...office, '+12025550123', '+442079460958'], read);
  expect([...office, '+12025550123', '+442079460958'].map(readShared)).toEqual([
    office[1],
    office[1],
    undefined,
    undefined,
  ]);
  // Both office texts end in 552671 and are read once each, on lookup. Building the reader read
  // nothing.
  expect(read.mock.calls.flat()).toEqual(office);
});
