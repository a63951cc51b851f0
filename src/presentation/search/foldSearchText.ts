const MOST_KNOWN_CHARACTERS = 4096;
const known = new Map<string, string>();

/** Phones type the curly quotes by themselves, in the one text and not in the other. */
const curlyQuotes: Partial<Record<string, string>> = {
  '‘': "'",
  '’': "'",
  ʼ: "'",
  '“': '"',
  '”': '"',
};

/**
 * A text without case and accents, and with straight quotes. Every character keeps its length, so
 * that a place found in the folded text is the same place in the text that is shown.
 */
export function foldSearchText(text: string): string {
  return text.replace(/[\u0080-\uffff]+/g, foldRun).toLowerCase();
}

function foldRun(run: string): string {
  let folded = '';
  for (const character of run) folded += known.get(character) ?? foldCharacter(character);
  return folded;
}

function foldCharacter(character: string): string {
  const quote = curlyQuotes[character];
  if (quote) return quote;
  const plain = character.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase();
  const folded =
    [plain, character.toLowerCase()].find(({ length }) => length === character.length) ?? character;
  if (known.size < MOST_KNOWN_CHARACTERS) known.set(character, folded);
  return folded;
}
