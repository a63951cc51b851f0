/*
 * Checks which language the assistant speaks on a call and what it calls itself. Each case spreads
 * its own fields over one context in which a single contact, with Polish set, matches the remote
 * number.
 */
import {
  assistantSpokenName,
  defaultAssistantPersona,
  resolveAssistantPersona,
} from './assistantPersona';

const number = '+48221234567';
const contact = { id: 'ana', vizezNumber: number, assistantLanguage: 'pl' } as const;
const context = { persona: defaultAssistantPersona, remoteNumber: number, contacts: [contact] };
const ownersLanguage = { language: 'en', languageSource: 'owner_default' };

test("the assistant speaks a contact's language", () => {
  expect(resolveAssistantPersona(context)).toEqual({
    ...defaultAssistantPersona,
    language: 'pl',
    languageSource: 'contact',
    contactId: 'ana',
    ambiguousContactMatch: false,
  });
});

// In the last row the contact's text equals the remote one, yet 'anonymous' is no E.164 number, so
// contacts are not searched and the match does not count as ambiguous.
test.each([
  ['a contact without one', { contacts: [{ id: 'ana', vizezNumber: number }] }, false],
  ['two contacts with the number', { contacts: [contact, { ...contact, id: 'ben' }] }, true],
  ['a number known to be shared', { ambiguousRemoteNumbers: [number] }, true],
  [
    'a text that is no number',
    { remoteNumber: 'anonymous', contacts: [{ ...contact, vizezNumber: 'anonymous' }] },
    false,
  ],
])("the owner's language for %s", (_, fields, ambiguousContactMatch) => {
  const persona = resolveAssistantPersona({ ...context, ...fields });
  expect(persona).toMatchObject({ ...ownersLanguage, ambiguousContactMatch });
  // The key has to be missing even where one contact matched, since contactId names the contact
  // whose language was taken.
  expect(persona).not.toHaveProperty('contactId');
});

test('a persona that cannot be read is refused', () => {
  // 'marin' is a valid voice; the persona fails because tone and defaultLanguage are missing.
  expect(() => resolveAssistantPersona({ ...context, persona: { voice: 'marin' } })).toThrow(
    'The assistant persona is invalid.',
  );
});

test('the assistant always has a name', () => {
  expect(assistantSpokenName({ name: ' Robin ' })).toBe('Robin');
  expect(assistantSpokenName({ name: '  ' })).toBe('Vessa');
});
