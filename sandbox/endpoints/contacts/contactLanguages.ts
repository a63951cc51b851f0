import { z } from 'zod';
import { E164Number } from '@/domain/base/e164';
import { SpokenLanguage } from '@/domain/calls/assistant/assistantPersona';
import { accept } from '../../accept';
import { perAccount } from '../../account';
import { post } from '../../endpoint';
import { phoneOf } from '../../phone';

const LanguageChoice = z.object({
  contactId: z.string().min(1),
  deviceId: z.string().optional(),
  vizezNumber: E164Number,
  sharedNumber: z.boolean().optional(),
  /** Null goes back to the assistant's own language. */
  language: SpokenLanguage.nullable(),
});

type Preference = Omit<z.infer<typeof LanguageChoice>, 'language'> & {
  assistantLanguage: SpokenLanguage;
};

/** The languages that the assistant speaks with particular contacts. */
export const contactLanguagesOf = perAccount(() => new Map<string, Preference>());

export const contactLanguageEndpoints = [
  post('/v1/contacts/language', ({ account, body }) => {
    const { language, ...choice } = accept(LanguageChoice, body, 'Choose a supported language.');
    // A contact that the service keeps is the same on every device; a device's own is not.
    const deviceId = phoneOf(account).contacts.has(choice.contactId) ? undefined : choice.deviceId;
    const key = JSON.stringify([choice.contactId, choice.vizezNumber, deviceId]);
    const preferences = contactLanguagesOf(account);
    if (language) preferences.set(key, { ...choice, deviceId, assistantLanguage: language });
    else preferences.delete(key);
  }),
];
