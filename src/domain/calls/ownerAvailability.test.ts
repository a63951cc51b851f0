/*
 * Checks how the owner's availability is accepted, read back from storage and judged at a given
 * time. Input from the owner is refused with a sentence to show, while a stored document that
 * cannot be read gives way to the default.
 */
import {
  acceptCallerNameChoice,
  acceptOwnerAvailability,
  callerNameReviewed,
  defaultOwnerAvailability,
  effectiveAvailabilityState,
  type OwnerAvailability,
  storedOwnerAvailability,
} from './ownerAvailability';

/**
 * The spaces around the texts are there to show where trimming happens, and where it does not.
 */
const away: OwnerAvailability = {
  state: 'away',
  until: 1000,
  publicLine: ' Back on Monday. ',
  nameForCallers: ' Sam ',
  briefItems: [{ key: 'gate', label: ' Gate ', text: ' Use the side gate. ' }],
};
const unreadable = 'Check your status, the line callers hear and each brief item.';

test('texts are kept trimmed, an end only for a state that has one', () => {
  // The unknown field is dropped. Strict equality would also fail on a key left as undefined.
  expect(acceptOwnerAvailability({ ...away, mood: 'good' })).toStrictEqual({
    state: 'away',
    until: 1000,
    publicLine: 'Back on Monday.',
    nameForCallers: 'Sam',
    briefItems: [{ key: 'gate', label: 'Gate', text: 'Use the side gate.' }],
  });
  expect(acceptOwnerAvailability({ ...away, state: 'available' })).not.toHaveProperty('until');
});

// Length is checked before trimming, so 60 letters and a space are too long for a limit of 60. A
// label of two spaces passes the schema and is refused only once trimmed.
test.each([
  [{ nameForCallers: `${'a'.repeat(60)} ` }, unreadable],
  [{ briefItems: [{ key: 'Gate', label: 'Gate', text: 'Open' }] }, unreadable],
  [
    { briefItems: [{ key: 'gate', label: '  ', text: 'Open' }] },
    'Give every brief item a label and text.',
  ],
  [{ briefItems: [...away.briefItems, ...away.briefItems] }, 'Each brief item needs its own key.'],
])('refuses %j', (fields, sentence) => {
  expect(() => acceptOwnerAvailability({ ...away, ...fields })).toThrow(sentence);
});

test('a stored document that cannot be read is the default one', () => {
  // One more than the 20 items allowed, which discards the whole document and not just the last
  // item.
  const items = Array.from({ length: 21 }, (_, index) => ({
    key: `k${index}`,
    label: 'a',
    text: 'b',
  }));
  expect(storedOwnerAvailability({ ...away, briefItems: items })).toBe(defaultOwnerAvailability);
  expect(storedOwnerAvailability(away).nameForCallers).toBe('Sam');
});

test('a name is not replaced by somebody who has not seen it', () => {
  // The name shown is compared exactly, spaces included, so "Sam" further down does not match "
  // Sam ". Choosing no name still counts as reviewed.
  const named = acceptCallerNameChoice(away, { name: '', shown: ' Sam ' });
  expect(named).toMatchObject({ nameForCallers: '', nameForCallersReviewed: true });
  expect(callerNameReviewed(named)).toBe(true);
  expect(callerNameReviewed(defaultOwnerAvailability)).toBe(false);
  expect(() => acceptCallerNameChoice(away, { name: 'Samira', shown: 'Sam' })).toThrow(
    'This setting changed on another device. Check the new value and try again.',
  );
});

test('a state lasts until its end, or until it is changed', () => {
  // The end itself is already outside the state: at 999 the owner is away, at 1000 available.
  // Without an end, no time is late enough.
  expect(effectiveAvailabilityState(away, 999)).toBe('away');
  expect(effectiveAvailabilityState(away, 1000)).toBe('available');
  expect(effectiveAvailabilityState({ state: 'busy' }, Infinity)).toBe('busy');
});
