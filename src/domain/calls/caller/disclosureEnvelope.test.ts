/*
 * An envelope is built from an absent owner with two brief items and a decision that allows one of
 * them. The first test shows the full result for a helped caller, and the table then changes one
 * fact at a time to show that each alone empties the items.
 */
import { defaultPublicLine, type OwnerAvailability } from '../ownerAvailability';
import { buildDisclosureEnvelope } from './disclosureEnvelope';

const gate = { key: 'gate', label: 'Gate', text: 'Use the side gate.' };
const doctor = { key: 'doctor', label: 'Doctor', text: 'At the clinic until noon.' };
const availability: OwnerAvailability = {
  state: 'away',
  until: 1000,
  publicLine: ' Back soon. ',
  nameForCallers: ' Sam ',
  briefItems: [doctor, gate],
};
/**
 * "gone" matches no brief item and simply drops out, while "doctor" exists but is not in the list
 * and stays hidden.
 */
const input = {
  availability,
  now: 0,
  decision: { handling: 'handle' as const, disclosure: ['gate', 'gone'] },
};

test('a caller who is helped may hear what their group may', () => {
  expect(buildDisclosureEnvelope(input)).toStrictEqual({
    audience: 'handle',
    publicLine: 'Back soon.',
    ownerName: 'Sam',
    allowedItems: [gate],
  });
});

// The decision still says "handle" in the last case, but the envelope checks availability again at
// 1000 and swaps in the default line.
test.each([
  ['while being screened', { screening: true }, 'screening', 'Back soon.'],
  ['when not known after all', { caller: { known: false, groups: [] } }, 'intake', 'Back soon.'],
  [
    'who only leaves a message',
    { decision: { ...input.decision, handling: 'intake' as const } },
    'intake',
    'Back soon.',
  ],
  ['once the owner is back', { now: 1000 }, 'intake', defaultPublicLine],
])('a caller %s hears nothing of the brief', (_, fields, audience, publicLine) => {
  expect(buildDisclosureEnvelope({ ...input, ...fields })).toMatchObject({
    audience,
    publicLine,
    allowedItems: [],
  });
});
