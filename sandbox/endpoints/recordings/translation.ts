/*
 * Translates text line by line from a fixed table of turns.
 */
import { z } from 'zod';
import { accept } from '../../accept';
import { spanishTurns } from '../../demo/week/spanishTurns';
import { post } from '../../endpoint';

const english = new Map(spanishTurns);

const TranslationRequest = z.object({ text: z.string().trim().min(1) });

/** The sandbox knows one foreign call, the demo's, and says so of any other text. */
export const translationEndpoint = post('/v1/translate', ({ body }) => {
  const { text } = accept(TranslationRequest, body, 'There is nothing to translate.');
  const translated = text.split('\n').map(translateTurn).join('\n');
  // The mark appears only if no line changed; a partly translated text goes without it.
  return { text: translated === text ? `[Not translated] ${text}` : translated };
});

function translateTurn(line: string): string {
  // Splits off a leading speaker, so "Maya: Hola" gives "Maya: " and "Hola". The whole line is
  // looked up first, then the words alone, and unknown words stay as they are.
  const [, speaker = '', words = ''] = /^([^:]+: )?(.*)$/.exec(line) ?? [];
  return english.get(line) ?? speaker + (english.get(words) ?? words);
}
