/*
 * Lists the assistant's settings pages with their links, current values and search words.
 * selectAssistantFacts takes the needed facts out of the state, and assistantPages turns them into
 * entries with the help of the summary functions. The time is passed in, because an availability
 * status can end without any change in the state.
 */
import type { Href } from 'expo-router';
import type { PersonalVizez } from '@/workspace';
import { personaSummary, voiceName } from '../voice/personaWording';
import { type SettingGlyph, settingGlyphs } from './settingGlyphs';
import {
  assistantOff,
  availabilityRow,
  availabilityValue,
  presetName,
  recognitionSummary,
  recordingSummary,
  rulesSummary,
} from './settingSummaries';

/**
 * Keeps the facts down to what the pages show; of the recognized numbers, for instance, just the
 * count is taken.
 */
export const selectAssistantFacts = (vizez: PersonalVizez) => ({
  assistantEnabled: vizez.routingSettings.assistantEnabled,
  preset: vizez.assistantModelPolicy.default.preset,
  persona: vizez.assistantPersona,
  recording: vizez.callRecording,
  availability: vizez.ownerAvailability,
  doNotDisturb: vizez.doNotDisturb,
  recognizes: vizez.screeningContactsEnabled,
  recognizedNumbers: vizez.screeningCoverage.numbers.length,
});

/**
 * Derived from the selector, so a fact added there reaches assistantPages without a second
 * declaration.
 */
export type AssistantFacts = ReturnType<typeof selectAssistantFacts>;

export type AssistantPage = {
  /**
   * Must be a key of settingGlyphs, because the page's glyph is looked up by it. A new page
   * therefore needs a glyph first.
   */
  id: keyof typeof settingGlyphs;
  title: string;
  href: Href;
  /** The setting in a line. */
  summary?: string;
  /** The setting in a word. */
  value: string;
  /** What people look for by name, and find there. */
  onPage?: string;
  glyph: SettingGlyph;
};

/** The assistant's settings pages, each with how it stands. */
export function assistantPages(facts: AssistantFacts, now: number): AssistantPage[] {
  // Do Not Disturb affects the availability summary but not its value. With an available owner and
  // Do Not Disturb on, the value is still "Available" while the summary tells of Do Not Disturb.
  const { assistantEnabled, persona, availability, doNotDisturb, recognizes } = facts;
  // Used both as summary and as value, since the text is already short.
  const recording = recordingSummary(facts.recording);
  // The order here is the order of the returned pages. The glyph is left out of the type so that
  // no entry can set one by hand. With the assistant off, the rules page has the same "Assistant
  // off" text as summary and as value.
  const pages: Omit<AssistantPage, 'glyph'>[] = [
    {
      id: 'rules',
      title: 'Who it answers for',
      href: '/rules',
      summary: rulesSummary(assistantEnabled),
      value: assistantEnabled ? 'By group' : assistantOff,
      onPage: 'Groups, Favorites, Clients, Other contacts, Unknown, Likely spam, Use assistant',
    },
    {
      id: 'models',
      title: 'Assistant models',
      href: '/assistant/models',
      value: presetName(facts.preset),
    },
    {
      id: 'voice',
      title: 'Voice',
      href: '/assistant/voice',
      summary: personaSummary(persona),
      value: voiceName(persona.voice),
      onPage: 'Tone, Language',
    },
    {
      id: 'recording',
      title: 'Recording',
      href: '/assistant/recording',
      summary: recording,
      value: recording,
      onPage: "Keep audio, Don't record, Always record",
    },
    {
      id: 'availability',
      title: 'Availability',
      href: '/availability',
      summary: availabilityRow(availability, doNotDisturb, now),
      value: availabilityValue(availability, now),
      onPage:
        'Status, Busy, Away, Do Not Disturb, What callers hear, Name callers hear, Away brief',
    },
    {
      id: 'recognition',
      title: 'Caller recognition',
      href: '/assistant/recognition',
      summary: recognitionSummary(recognizes, facts.recognizedNumbers),
      value: recognizes ? 'On' : 'Off',
      onPage: 'Recognize my contacts',
    },
  ];
  // Adds the glyphs in one place, so a page has the same icon and tone as everything else that
  // reads settingGlyphs.
  return pages.map((page) => ({ ...page, glyph: settingGlyphs[page.id] }));
}
