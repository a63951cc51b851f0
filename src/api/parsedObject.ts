import { parsedJson } from '@/domain';

/** The JSON object of a stored text. Anything else counts as nothing stored. */
export function parsedObject(text: string | null | undefined): Record<string, unknown> | null {
  const value = parsedJson(text ?? '');
  return typeof value === 'object' ? (value as Record<string, unknown> | null) : null;
}
