/*
 * Pairs each caller row and group entry of the rules page with an icon and a colour tone,
 * borrowing two pairs from settingGlyphs so that they match there.
 */
import { type SettingGlyph, settingGlyphs } from '../summaries/settingGlyphs';

export const ruleGlyphs = {
  favourites: { glyph: 'star', tone: 'tint' },
  clients: { glyph: 'work', tone: 'tonal' },
  other: { glyph: 'group', tone: 'labelSecondary' },
  unknown: { glyph: 'call_log', tone: 'assistant' },
  spam: { glyph: 'block', tone: 'destructive' },
  group: { glyph: 'group', tone: 'tonal' },
  callersHear: settingGlyphs.whatCallersHear,
  addToEveryCall: { glyph: 'call', tone: 'assistant' },
  assistant: settingGlyphs.rules,
} satisfies Record<string, SettingGlyph>;
