/*
 * Checks how a number search draft is validated, stripped of bought numbers and accepted for
 * storage. The tests share one draft with two shortlisted numbers, the second of them selected and
 * labelled. The accept helper runs the acceptance step against a smaller earlier draft, so each
 * case decides through its lists which numbers count as quoted or owned.
 */
import {
  acceptNumberDiscoveryDraft,
  clearAcquiredNumberChoices,
  emptyNumberDiscoveryDraft,
  type NumberDiscoveryDraft,
  numberDiscoveryLabel,
  validNumberDiscoveryDraft,
} from './numberDiscoveryDraft';

const number = (last: number) => `+1415555010${last}`;
const entry = (last: number) => ({ number: number(last), country: 'US', locality: 'Oakland' });
const draft: NumberDiscoveryDraft = {
  ...emptyNumberDiscoveryDraft(),
  shortlist: [entry(1), entry(2)],
  selectedNumber: number(2),
  label: 'Shop',
};

test('holds up to five different numbers', () => {
  const withShortlist = (shortlist: unknown) =>
    validNumberDiscoveryDraft({ ...draft, shortlist, country: 'US' });
  expect(withShortlist([1, 2, 3, 4, 5].map(entry))).toBe(true);
  expect(withShortlist([1, 2, 3, 4, 5, 6].map(entry))).toBe(false);
  expect(withShortlist([entry(1), entry(1)])).toBe(false);
});

test('forgets the numbers that were bought, and nothing else', () => {
  // toBe demands the same object, so a draft that loses nothing isn't copied.
  expect(clearAcquiredNumberChoices(draft, () => false)).toBe(draft);
  expect(clearAcquiredNumberChoices(draft, (owned) => owned === number(1))).toEqual({
    ...draft,
    shortlist: [entry(2)],
  });
  expect(clearAcquiredNumberChoices(draft, (owned) => owned === number(2))).toEqual({
    ...draft,
    shortlist: [entry(1)],
    selectedNumber: null,
    label: '',
  });
  expect(numberDiscoveryLabel(draft, number(2))).toBe('Shop');
  expect(numberDiscoveryLabel(draft, number(1))).toBe('');
});

function accept(value: unknown, quoted: readonly string[], owned: readonly string[] = []) {
  return acceptNumberDiscoveryDraft(value, {
    // Only the first number was stored before, so the second has to be quoted to get through.
    isOwned: (wanted) => owned.includes(wanted),
    previous: { ...draft, shortlist: [entry(1)] },
    isQuoted: (wanted) => quoted.includes(wanted),
  });
}

test('keeps only numbers that were offered', () => {
  expect(accept(draft, [number(2)])).toEqual(draft);
  // The second number has no quote here, yet nothing throws: owned numbers are removed before the
  // check for offers.
  expect(accept(draft, [], [number(2)])).toMatchObject({ selectedNumber: null });
  const refused = (value: unknown) => () => accept(value, []);
  // One character over the label's limit of 40 fails the schema, which gives 400 before any offer
  // is checked.
  expect(refused({ ...draft, label: 'x'.repeat(41) })).toThrow(
    expect.objectContaining({
      status: 400,
      message: 'Check your number search and shortlist.',
    }),
  );
  expect(refused(draft)).toThrow(
    expect.objectContaining({ status: 409, message: 'Search again before saving this number.' }),
  );
  // The shortlist passes because its one entry was stored earlier, so the refusal comes from the
  // selected number.
  expect(refused({ ...draft, shortlist: [entry(1)] })).toThrow(
    expect.objectContaining({ status: 409, message: 'Search again before naming this number.' }),
  );
});
