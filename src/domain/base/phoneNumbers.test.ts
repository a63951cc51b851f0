import { readValidWholeNumber, readWholeNumber } from './phoneNumbers';

test('every area code of the North American plan reads as the library alone reads it', () => {
  const texts = Array.from({ length: 900 }, (_, code) => `+1${100 + code}`).flatMap((area) =>
    ['5550143', '2345678', '0234567'].map((rest) => area + rest),
  );
  const read = texts.map((text) => readValidWholeNumber(text));
  const expected = texts.map((text) => readWholeNumber(text)).map((n) => (n?.isValid() ? n : null));
  expect(read.map((n) => [n?.number, n?.country])).toEqual(
    expected.map((n) => [n?.number, n?.country]),
  );
  expect(read.map((n) => n?.country)).toEqual(
    expect.arrayContaining(['US', 'CA', 'JM', undefined]),
  );
});
