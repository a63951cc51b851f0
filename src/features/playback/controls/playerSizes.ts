/*
 * Keeps one set of measurements per player size; `Infinity` leaves the sheet's bar count to its
 * width.
 */
import { voiceprintBars } from '../voiceprint/callVoiceprint';

export const playerSizes = {
  card: { track: 26, mostBars: voiceprintBars, button: 40, corner: 12, glyph: 22 },
  sheet: { track: 44, mostBars: Infinity, button: 56, corner: 16, glyph: 28 },
};

export type PlayerSize = keyof typeof playerSizes;
