/*
 * Labels an account's lines and keeps the list of numbers that forward into them. The domain
 * functions check the request and work out the new label or list, and the endpoints then store the
 * result. The list itself belongs to the forwarding tests' module and is replaced as a whole.
 */
import { labelOwnedLine } from '@/domain/numbers/lines/lineLabel';
import { redirectedNumberView } from '@/domain/numbers/lines/redirectedNumber';
import {
  addRedirectedNumber,
  removeRedirectedNumber,
} from '@/domain/numbers/lines/redirectedNumbers';
import type { Account } from '../../account';
import { post } from '../../endpoint';
import { phoneOf } from '../../phone';
import { forwardedNumbersOf, replaceForwardedNumbers } from './forwardingTests';

/** An account's lines, each with the numbers that forward into it. */
export function linesOf(account: Account) {
  const entries = forwardedNumbersOf(account);
  return [...phoneOf(account).lines.values()].map((line) => ({
    ...line,
    redirectedNumbers: entries.filter(({ lineId }) => lineId === line.id).map(redirectedNumberView),
  }));
}

export const lineEndpoints = [
  post('/v1/lines/label', ({ account, body }) => {
    const { lines } = phoneOf(account);
    // Stored under the id of the line that comes back, so the map's key and the line's own id stay
    // the same.
    const line = labelOwnedLine(body, [...lines.values()]);
    lines.set(line.id, line);
    return line;
  }),
  post('/v1/lines/redirected-numbers', ({ account, body }) => {
    const lines = [...phoneOf(account).lines.values()];
    const entries = addRedirectedNumber(body, lines, forwardedNumbersOf(account), Date.now());
    replaceForwardedNumbers(account, entries);
    // Answers with the last entry, which relies on `addRedirectedNumber` putting the new one at
    // the end.
    return entries.at(-1);
  }),
  post('/v1/lines/redirected-numbers/remove', ({ account, body }) => {
    const lines = [...phoneOf(account).lines.values()];
    const entries = removeRedirectedNumber(body, lines, forwardedNumbersOf(account));
    replaceForwardedNumbers(account, entries);
  }),
];
