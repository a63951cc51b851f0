/*
 * Defines the stored persona of the assistant and works out the one to use on a given call. The
 * schemas give both the runtime check and the TypeScript types, and the lookup tables are keyed by
 * those types. resolveAssistantPersona decodes the persona first, then looks for the remote number
 * among the contacts, and falls back to the owner's default language unless exactly one contact
 * with a language of its own is found.
 */
import { z } from 'zod';
import { textLimit } from '../../base/textLimit';

import { isE164Number } from '../../base/e164';
import { decode } from '../../base/record';
import { taggedError } from '../../base/taggedError';

export const AssistantVoice = z.enum([
  'alloy',
  'ash',
  'ballad',
  'coral',
  'echo',
  'sage',
  'shimmer',
  'verse',
  'marin',
  'cedar',
]);
export type AssistantVoice = z.infer<typeof AssistantVoice>;

export const AssistantTone = z.enum(['warm', 'calm', 'professional', 'concise']);
export type AssistantTone = z.infer<typeof AssistantTone>;

export const SpokenLanguage = z.enum(['en', 'ur', 'pl', 'zh']);
export type SpokenLanguage = z.infer<typeof SpokenLanguage>;

export const AssistantPersona = z.object({
  name: z.string().check(textLimit(60)).optional(),
  voice: AssistantVoice,
  tone: AssistantTone,
  defaultLanguage: SpokenLanguage,
});
export type AssistantPersona = z.infer<typeof AssistantPersona>;

export const defaultAssistantPersona: AssistantPersona = {
  voice: 'marin',
  tone: 'warm',
  defaultLanguage: 'en',
};

/**
 * The Record type demands an entry for each SpokenLanguage, so a language added to the enum does
 * not compile until it is named here. The tone table below works the same way.
 */
export const spokenLanguageNames: Readonly<Record<SpokenLanguage, string>> = {
  en: 'English',
  ur: 'Urdu',
  pl: 'Polish',
  zh: 'Mandarin Chinese',
};

/** What the assistant is told about each tone. */
export const assistantToneInstructions: Readonly<Record<AssistantTone, string>> = {
  warm: 'Use a warm, considerate tone while staying concise.',
  calm: 'Use a calm, steady tone while staying concise.',
  professional: 'Use a polished, professional tone while staying concise.',
  concise: 'Use a direct, efficient tone and avoid unnecessary words.',
};

const defaultSpokenName = 'Vessa';

export function assistantSpokenName(persona: Pick<AssistantPersona, 'name'>): string {
  // Uses || and not ??, because a name of spaces trims to an empty string, which ?? would keep as
  // the spoken name.
  return persona.name?.trim() || defaultSpokenName;
}

export class InvalidPersonaContext extends taggedError('InvalidPersonaContext')<{
  message: string;
}> {}

export type PersonaContext = {
  /** As stored or received. */
  persona: unknown;
  remoteNumber: string;
  contacts: readonly {
    id: string;
    vizezNumber: string;
    assistantLanguage?: SpokenLanguage;
  }[];
  /** Numbers that belong to more than one contact. */
  ambiguousRemoteNumbers?: readonly string[];
};

export type ResolvedAssistantPersona = AssistantPersona & {
  language: SpokenLanguage;
  languageSource: 'contact' | 'owner_default';
  /** The contact whose language was taken. */
  contactId?: string;
  /**
   * Set whichever language is used, so that a reader can tell an unclear match from a contact with
   * no language set.
   */
  ambiguousContactMatch: boolean;
};

/** The persona for one call: it speaks the contact's language when the caller is surely that contact. */
export function resolveAssistantPersona(context: PersonaContext): ResolvedAssistantPersona {
  const persona = decode(AssistantPersona, context.persona);
  if (!persona) {
    throw new InvalidPersonaContext({ message: 'The assistant persona is invalid.' });
  }
  const { remoteNumber, contacts, ambiguousRemoteNumbers = [] } = context;
  // Texts that are not E.164 numbers match nobody; otherwise two unrelated callers shown as
  // 'anonymous' could be taken for one contact.
  const matches = isE164Number(remoteNumber)
    ? contacts.filter((contact) => contact.vizezNumber === remoteNumber)
    : [];
  // A number on the shared list is ambiguous even if contacts holds one match or none. Two
  // contacts with the number give matches.length 2, and then neither one's language is used.
  const ambiguousContactMatch = matches.length > 1 || ambiguousRemoteNumbers.includes(remoteNumber);
  const contact = ambiguousContactMatch ? undefined : matches[0];
  // Covers three cases at once: no match, an ambiguous match and a contact without a language. The
  // result carries no contactId in any of them.
  if (!contact?.assistantLanguage) {
    return {
      ...persona,
      language: persona.defaultLanguage,
      languageSource: 'owner_default',
      ambiguousContactMatch,
    };
  }
  return {
    ...persona,
    language: contact.assistantLanguage,
    languageSource: 'contact',
    contactId: contact.id,
    ambiguousContactMatch,
  };
}
