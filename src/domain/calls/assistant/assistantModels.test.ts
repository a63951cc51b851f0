/*
 * Checks how a model policy is accepted, read back from storage and applied to one call. The same
 * malformed values go through both readers: acceptAssistantModelPolicy throws on them, while
 * storedAssistantModelPolicy hands back the shared default object itself.
 */
import {
  acceptAssistantModelPolicy,
  chooseAssistantModels,
  defaultAssistantModelPolicy,
  storedAssistantModelPolicy,
} from './assistantModels';

const models = { voice: 'v-1', companion: 'c.2', triage: 't_3', transcription: '4' };
const advanced = { version: 1, default: { preset: 'advanced', models } } as const;

test('a policy names a preset or a model for every role', () => {
  expect(acceptAssistantModelPolicy({ ...advanced, engine: 'maravel' })).toEqual({
    ...advanced,
    engine: 'maravel',
  });
  // The economy variant declares no models, so decoding drops the ones sent along instead of
  // refusing the policy.
  expect(
    acceptAssistantModelPolicy({ version: 1, default: { preset: 'economy', models } }),
  ).toEqual({
    version: 1,
    default: { preset: 'economy' },
  });
});

// A model id has one leading character and up to 99 more, so 101 letters fail, and 'Voice' fails
// for its capital.
test.each([
  { ...advanced, version: 2 },
  { ...advanced, engine: 'other' },
  { version: 1, default: { preset: 'advanced' } },
  { version: 1, default: { preset: 'advanced', models: { ...models, voice: 'Voice' } } },
  { version: 1, default: { preset: 'advanced', models: { ...models, voice: 'v'.repeat(101) } } },
])('refuses %j, and reads it as the default', (value) => {
  expect(() => acceptAssistantModelPolicy(value)).toThrow(
    'Choose Standard, Economy or supported Advanced models.',
  );
  expect(storedAssistantModelPolicy(value)).toBe(defaultAssistantModelPolicy);
});

test("a contact group's choice goes before the account's", () => {
  expect(chooseAssistantModels(advanced, { preset: 'economy' })).toEqual({ preset: 'economy' });
  expect(chooseAssistantModels(advanced, undefined)).toBe(advanced.default);
});
