/*
 * Defines the shape of an icon with its colour tone, and the shared table of them for the
 * assistant's settings.
 */
import type { ColorRole, GlyphName } from '@/ui';

export type SettingGlyph = { glyph: GlyphName; tone: ColorRole };

/**
 * Using satisfies checks each entry but keeps the exact keys, which assistantPages needs for its
 * page ids.
 */
export const settingGlyphs = {
  models: { glyph: 'settings', tone: 'tint' },
  rules: { glyph: 'graphic_eq', tone: 'assistant' },
  voice: { glyph: 'record_voice_over', tone: 'tonal' },
  meetings: { glyph: 'event', tone: 'tonal' },
  recording: { glyph: 'fiber_manual_record', tone: 'callEnd' },
  availability: { glyph: 'schedule', tone: 'tint' },
  recognition: { glyph: 'person_check', tone: 'tonal' },
  nameCallersHear: { glyph: 'person', tone: 'labelSecondary' },
  whatCallersHear: { glyph: 'volume_up', tone: 'tonal' },
} satisfies Record<string, SettingGlyph>;
