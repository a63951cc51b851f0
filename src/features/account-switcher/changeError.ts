import { isPlainObject, plainError } from '@/domain';

/** A refusal with a code has a sentence of its own, which no text chosen by status may replace. */
export function changeError(error: unknown, fallback: string): string {
  const isRefusal = isPlainObject(error) && typeof error.code === 'string';
  return plainError(isRefusal ? { message: error.message } : error, fallback);
}
