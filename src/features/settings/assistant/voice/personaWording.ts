/*
 * Holds the choices for voice, tone and language, and turns stored ids into words. The lookups
 * take any string, and differ in what they give for an id that isn't on offer.
 */
import { type AssistantPersona, SpokenLanguage, spokenLanguageNames } from '@/domain';
import { capitalized } from '@/presentation';

/** The voices on offer. A stored persona may hold another. */
export const assistantVoiceChoices = [
  { id: 'marin', label: 'Marin' },
  { id: 'cedar', label: 'Cedar' },
] as const;

export const assistantToneChoices = [
  { id: 'warm', label: 'Warm', detail: 'Warm and considerate' },
  { id: 'calm', label: 'Calm', detail: 'Calm and steady' },
  { id: 'professional', label: 'Professional', detail: 'Polished and professional' },
  { id: 'concise', label: 'Concise', detail: 'Direct, without extra words' },
] as const;

/**
 * Derived from the domain's options, so a language added there appears here too.
 */
export const assistantLanguageChoices = SpokenLanguage.options.map((id) => ({
  id,
  label: spokenLanguageNames[id],
}));

/**
 * Undefined for an unknown language, so the caller decides what to show.
 */
export function languageName(language: string): string | undefined {
  return assistantLanguageChoices.find(({ id }) => id === language)?.label;
}

export function voiceName(voice: string): string {
  return assistantVoiceChoices.find(({ id }) => id === voice)?.label ?? capitalized(voice);
}

export function toneName(tone: string): string {
  return assistantToneChoices.find(({ id }) => id === tone)?.label ?? tone;
}

/**
 * For 'marin' and 'warm' this gives "Marin · Warm".
 */
export function personaSummary({ voice, tone }: Pick<AssistantPersona, 'voice' | 'tone'>): string {
  return `${voiceName(voice)} · ${toneName(tone)}`;
}
