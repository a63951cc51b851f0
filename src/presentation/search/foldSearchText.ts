const MOST_KNOWN_CHARACTERS = 4096;
const known = new Map<string, string>();

/** And vowel points, but not the vowel signs of Thai or Hindi: nobody leaves those out. */
const accents = /(?=\p{M})[\u3099\u309a\u0300-\u06ff]/gu;

/**
 * Letters whose stroke or missing dot is no accent to Unicode, the other shape of a Greek one, and the
 * curly quotes, which phones type by themselves in the one text and not in the other.
 */
const plainSpellings: Partial<Record<string, string>> = {
  ß: 'ss',
  æ: 'ae',
  ð: 'd',
  ø: 'o',
  þ: 'th',
  đ: 'd',
  ħ: 'h',
  ı: 'i',
  ł: 'l',
  œ: 'oe',
  ŧ: 't',
  ς: 'σ',
  '‘': "'",
  '’': "'",
  ʼ: "'",
  '“': '"',
  '”': '"',
};

/**
 * A text without case and accents, and with straight quotes. It may be longer or shorter than the
 * text: `unfoldedRange` tells where something found in it stands in the text that is shown.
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
  const bare = character.normalize('NFD').replace(accents, '').normalize().toLowerCase();
  const folded = plainSpellings[bare] ?? bare;
  if (known.size < MOST_KNOWN_CHARACTERS) known.set(character, folded);
  return folded;
}

/** From its start up to, but without, its end. */
export type Range = [start: number, end: number];

/** The whole characters of a text that a range of its folded form stands for, with their accents. */
export function unfoldedRange(text: string, [start, end]: Range): Range {
  let [from, place, folded] = [0, 0, 0];
  for (const character of text) {
    const { length } = character < '\u0080' ? character : foldRun(character);
    if (length > 0) {
      if (folded >= end) break;
      if (folded <= start) from = place;
    }
    folded += length;
    place += character.length;
  }
  return [from, place];
}
