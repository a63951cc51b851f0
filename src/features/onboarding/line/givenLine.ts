import { formatVizezNumber, numberOrderIsOver, type NumberDiscoveryResult } from '@/domain';
import {
  readyNumber,
  type KnownLine,
  type KnownOrder,
  type NumberState,
} from '../steps/readyNumber';
import { usAreaCode } from '../steps/setupNumbers';

/** The line that the cell's calls will go to, or how far the way to one has come. */
export type GivenLine =
  | { kind: 'line'; number: string; label: string }
  | { kind: 'ordered'; number: string; state: Exclude<NumberState, 'ready'>; unconfirmed: boolean }
  | { kind: 'offer'; quote: NumberDiscoveryResult; nearest: string | undefined }
  | { kind: 'finding' | 'none' | 'failed' };

/** Only those that can be ordered. Undefined while the search has not answered. */
export type NearQuotes = readonly NumberDiscoveryResult[] | 'failed' | undefined;

export type LineFacts = {
  cell: string | undefined;
  /** The number that was just claimed. */
  wanted: string | undefined;
  /** Those that take calls. */
  lines: readonly KnownLine[];
  orders: readonly KnownOrder[];
  unconfirmed: readonly string[];
  quotes: NearQuotes;
};

export function givenLine(facts: LineFacts): GivenLine {
  const own = ownNumber(facts);
  if (!own) return searchedLine(facts);
  const { number, label, state, unconfirmed = false } = own;
  return state === 'ready'
    ? { kind: 'line', number, label }
    : { kind: 'ordered', number, state, unconfirmed };
}

function ownNumber({ wanted, lines, orders, unconfirmed }: LineFacts) {
  if (wanted) return readyNumber(wanted, orders, lines, unconfirmed);
  // A line that works goes before any order.
  const open = lines.length > 0 ? [] : orders.filter(({ status }) => !numberOrderIsOver(status));
  return readyNumber(undefined, open, lines, unconfirmed);
}

function searchedLine({ cell, quotes }: LineFacts): GivenLine {
  if (quotes === undefined) return { kind: 'finding' };
  if (quotes === 'failed') return { kind: 'failed' };
  const [quote] = quotes;
  if (!quote) return { kind: 'none' };
  const area = cell && usAreaCode(cell);
  const nearest =
    area && area !== usAreaCode(quote.number)
      ? `No numbers are free in ${area}. We picked ${formatVizezNumber(quote.number)}.`
      : undefined;
  return { kind: 'offer', quote, nearest };
}

export function givenNumber(line: GivenLine): string | undefined {
  if (line.kind === 'offer') return line.quote.number;
  return line.kind === 'line' || line.kind === 'ordered' ? line.number : undefined;
}
