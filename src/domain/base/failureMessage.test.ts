/*
 * Checks which sentence people get for a failure: the service's own unchanged, a readable error's
 * text, an offline notice for a failed fetch, or the caller's fallback.
 */
import { z } from 'zod';
import { failureMessage } from './failureMessage';

const fallback = 'The call could not be placed.';
const itself = (text: string) => ({ status: 404, message: text, serverMessage: text });
/**
 * A real validation error, whose message lists issues as JSON and so must give way to the
 * fallback.
 */
const { error: unreadable } = z.object({ id: z.string() }).safeParse({});

test.each([
  [itself('Call not found.'), 'Call not found.'],
  [itself('the provider says: (503)'), 'the provider says: (503)'],
  [new Error('Choose an active voice line.'), 'Choose an active voice line.'],
  [{ status: 503, message: 'Zandle request failed (503).' }, fallback],
  [new TypeError('Failed to fetch'), "You're offline. Reconnect and try again."],
  [new TypeError("Cannot read properties of undefined (reading 'id')"), fallback],
  [unreadable, fallback],
  [undefined, fallback],
])('%j', (failure, said) => {
  expect(failureMessage(failure, fallback)).toBe(said);
});
