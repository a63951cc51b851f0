/**
 * Imports the module afresh and returns its labels in order. The module keeps its list after the
 * first call, so without the reset the second test would get names made before `Intl.DisplayNames`
 * was replaced.
 */
async function labels() {
  jest.resetModules();
  const { dialingCountries } = await import('./dialingCountries');
  return dialingCountries().map(({ label }) => label);
}

afterEach(() => jest.restoreAllMocks());

// By code point "Å" would come after "Z". The collator compares the base letters first, which puts
// "Åland" between "Afghanistan" and "Albania".
test('countries are ordered by their names, accents aside', async () => {
  expect((await labels()).slice(0, 3)).toEqual([
    'Afghanistan (+93)',
    'Åland Islands (+358)',
    'Albania (+355)',
  ]);
});

test('an engine without names of regions lists their codes', async () => {
  jest.spyOn(Intl, 'DisplayNames').mockImplementation(() => {
    throw new TypeError('undefined is not a constructor');
  });
  expect((await labels()).slice(0, 2)).toEqual(['AC (+247)', 'AD (+376)']);
});
