const MOST_KNOWN_CHARACTERS = 4096;
const known = new Map<string, string>();

/**
 * A text without case and accents. Every character keeps its length, so that a place found in the
 * folded text is the same place in the text that is shown.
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
  const plain = character.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase();
  const folded =
    [plain, character.toLowerCase()].find(({ length }) => length === character.length) ?? character;
  if (known.size < MOST_KNOWN_CHARACTERS) known.set(character, folded);
  return folded;
}
