import { lineMark, type LineMark } from '@/presentation';

export const lineNamePresets: readonly string[] = ['Personal', 'Work', 'Side project'];

export const lineNameLimit = 40;

/** The mark that a line of this name would have. */
export function symbolFor(label: string, number: string): LineMark {
  return lineMark({ id: 'claim', label, number });
}
