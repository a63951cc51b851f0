import { plainError } from './plainError';

/**
 * What a failure says of itself, for people: the service's own sentence letter for letter, and any
 * other in plain words. A failure that has none is told by the caller's, for what it tried to do.
 */
export function failureMessage(failure: unknown, fallback: string): string {
  const { serverMessage, name, message } = Object(failure) as Record<string, unknown>;
  return typeof serverMessage === 'string' && serverMessage
    ? serverMessage
    : plainError({ name, message }, fallback);
}
