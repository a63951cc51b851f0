/*
 * Checks how contacts are turned into a limited list of screening numbers, with counts of what was
 * left out. The plain selection, the reusable selector and the import plan are each tried on small
 * contact lists.
 */
import {
  createScreeningNumberSelector,
  planScreeningImport,
  ScreeningImportRejected,
  screeningNumberSelection,
  selectScreeningNumbers,
} from './screeningNumbers';

const contact = (...vizezNumbers: string[]) => ({ vizezNumbers });

test('first numbers win a place before further ones, and the rest is counted', () => {
  const contacts = [
    contact('bad', '+14155550104', '+14155550101'),
    contact('+14155550103', '+14155550102', 'doubtful'),
    contact('+14155550101'),
    contact('bad', ' '),
    contact(' '),
    {},
  ];
  const resolve = (text: string) =>
    text === 'bad' ? 'unresolved' : text === 'doubtful' ? 'ambiguous' : text;
  // Texts are counted for the first two, contacts for the third: "bad" occurs twice, and only the
  // blank contact and the empty one have no number at all.
  const rest = { unresolved: 2, ambiguous: 1, withoutNumber: 2 };

  // The numbers ending in 104, 103 and 101 are the first usable ones of their contacts, so 102 is
  // left over although it sorts before 103.
  expect(screeningNumberSelection(contacts, [], 3, resolve)).toEqual({
    numbers: ['+14155550101', '+14155550103', '+14155550104'],
    ...rest,
    overLimit: 1,
  });
  expect(screeningNumberSelection(contacts, [], 2, resolve)).toEqual({
    numbers: ['+14155550101', '+14155550103'],
    ...rest,
    overLimit: 2,
  });
});

test('a selector gives the plain result, also after the countries change', () => {
  const contacts = [contact('0401 234 567', '+14155552671'), contact('415 555 2671')];
  const selector = createScreeningNumberSelector();
  // One selector serves all rounds and returns to AU later, so anything it kept from other
  // countries would show.
  for (const countries of [['AU'], ['AU', 'DE'], ['au', 'US'], ['AU'], []]) {
    for (const limit of [undefined, 1]) {
      expect(selector.select(contacts, countries, limit)).toEqual(
        selectScreeningNumbers(contacts, countries, limit),
      );
    }
  }
});

test('an import is planned only on a screening device with a sure number', () => {
  const contacts = [contact('415 555 2671')];
  expect(planScreeningImport(['other'], 'this', [], [])).toBeUndefined();
  expect(planScreeningImport(['this'], 'this', contacts, ['US'])).toEqual(['+14155552671']);
  // Without a country the national number can't be read, and an empty result throws instead of
  // replacing the list.
  expect(() => planScreeningImport(['this'], 'this', contacts, [])).toThrow(
    new ScreeningImportRejected({
      message:
        'No unambiguous contact numbers to update caller screening. Existing list unchanged.',
    }),
  );
});
