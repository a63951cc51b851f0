import { formatNationalVizezNumber, formatVizezNumber } from '@/domain';

const MOST_NUMBERS = 1024;

/** Reading a number is too slow to be done at every drawing. */
function remembering(format: (number: string) => string) {
  const known = new Map<string, string>();
  const read = (number: string) => {
    let text = known.get(number);
    if (text === undefined) {
      if (known.size > MOST_NUMBERS) known.clear();
      known.set(number, (text = format(number)));
    }
    return text;
  };
  return { read, forget: () => known.clear() };
}

const national = remembering(formatNationalVizezNumber);
const standard = remembering(formatVizezNumber);

/** A number that stands for a name is written as its own country writes it. */
export function rowDisplayName(name: string): string {
  return name.startsWith('+') ? national.read(name) : name;
}

export const formattedNumber = standard.read;

export function forgetFormattedNumbers(): void {
  national.forget();
  standard.forget();
}
