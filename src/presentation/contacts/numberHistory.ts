/*
 * Finds the calls with a number, and the line on which it was last in touch. Both questions go
 * through one test, which reads the wanted number and the other party's number by the country of
 * the event's line. Events on lines that aren't given never match.
 */
import { type LiveCallRecord, type MessageRecord, resolveContactNumber } from '@/domain';
import { messagePeer } from '../conversations/conversation';
import { lineCountry, type LineInCountry } from './savedCountries';

type Line = LineInCountry & { id: string };
type Call = Pick<LiveCallRecord, 'lineId' | 'destination' | 'createdAt'>;

/** The calls with a number on the given lines, newest first. */
export function contactNumberCalls<Given extends Call>(
  number: string | undefined,
  calls: readonly Given[],
  lines: readonly Line[],
): Given[] {
  if (!number) return [];
  const isNumber = createPeerTest(number, lines);
  return calls
    .filter(({ lineId, destination }) => isNumber(lineId, destination))
    .toSorted((one, other) => other.createdAt - one.createdAt);
}

/** The line of the newest text or call with a number. */
export function recentConversationLine<Fallback extends string | undefined>(
  number: string,
  lines: readonly Line[],
  messages: readonly MessageRecord[],
  calls: readonly Call[],
  fallbackLineId: Fallback,
): string | Fallback {
  const isNumber = createPeerTest(number, lines);
  let newest: Omit<Call, 'destination'> | undefined;
  const consider = (event: Omit<Call, 'destination'>, peer: string) => {
    // Comparing times first spares reading the numbers of older events. On a tie the event seen
    // first stays, so a text goes before a call of the same moment.
    if (newest && event.createdAt <= newest.createdAt) return;
    if (isNumber(event.lineId, peer)) newest = event;
  };
  for (const message of messages) consider(message, messagePeer(message));
  for (const call of calls) consider(call, call.destination);
  return newest?.lineId ?? fallbackLineId;
}

/** A national number may be one number on one line and another on a line abroad. */
function createPeerTest(number: string, lines: readonly Line[]) {
  // The wanted number is read once for each line and not again for each event.
  const readings = new Map(
    lines.map((line) => {
      const country = lineCountry(line);
      return [line.id, { country, number: resolveContactNumber(number, country) }];
    }),
  );
  return (lineId: string, peer: string): boolean => {
    const reading = readings.get(lineId);
    // Without this check a number that can't be read would match every peer that can't be read
    // either, as both are undefined.
    if (reading?.number === undefined) return false;
    return resolveContactNumber(peer, reading.country) === reading.number;
  };
}
