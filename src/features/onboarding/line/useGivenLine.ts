/*
 * Combines the account's lines and orders with a search for numbers near the cell, and reduces
 * them to one GivenLine. The search runs only when lines and orders give no answer. Each reply is
 * stored with the key of its request, so a new cell or a repeated search makes the old reply count
 * as unanswered.
 */
import { useEffect, useState } from 'react';
import { requestSchema } from '@/api';
import { NumberDiscoverySearchResponse } from '@/domain';
import { canOrderNumberQuote, takesCalls } from '@/features/numbers';
import { useVizezState } from '@/workspace';
import { sameNumber } from '../steps/setupNumbers';
import { useOrderedNumbers } from '../steps/useOrderedNumbers';
import { givenLine, type NearQuotes } from './givenLine';

/** The line to forward to. Only an account without one, and without an order, is offered a number. */
export function useGivenLine(cell: string | undefined, wanted: string | undefined) {
  const { lines, orders, unconfirmed } = useOrderedNumbers();
  const fresh = useVizezState(({ hydrationState }) => hydrationState === 'fresh');
  const facts = { cell, wanted, orders, unconfirmed, lines: lines.filter(takesCalls) };
  // A trial run with an empty quote list: 'none' then means there is neither a line nor an order
  // to show. A pending order gives 'ordered' instead, and no search is sent.
  const needed = givenLine({ ...facts, quotes: [] }).kind === 'none';
  const { quotes, searchAgain } = useNearQuotes(needed ? cell : undefined);
  return {
    line: givenLine({ ...facts, quotes }),
    searchAgain,
    /** The service knows of no order for the wanted number: its purchase may never have arrived. */
    neverOrdered: fresh && !!wanted && !orders.some(({ number }) => sameNumber(number, wanted)),
  };
}

function useNearQuotes(number: string | undefined) {
  const [attempt, setAttempt] = useState(0);
  const [answer, setAnswer] = useState<{ key: string; quotes: NearQuotes }>();
  // Raising the attempt changes the key, say from '+14155550134:0' to '+14155550134:1', which
  // reruns the effect for the same number.
  const key = `${number ?? ''}:${attempt}`;
  useEffect(() => {
    if (!number) return undefined;
    // Cleared when the key changes or the hook unmounts, so a late reply can't overwrite a newer
    // one.
    let current = true;
    void searchNear(number).then((quotes) => current && setAnswer({ key, quotes }));
    return () => {
      current = false;
    };
  }, [key, number]);
  // Undefined on a key mismatch makes the line 'finding' straight away, before the new request has
  // answered.
  return {
    quotes: answer?.key === key ? answer.quotes : undefined,
    searchAgain: () => setAttempt(attempt + 1),
  };
}

function searchNear(number: string): Promise<NearQuotes> {
  // A failed request becomes the value 'failed', which keeps it apart from an empty list that
  // means no number is free.
  return requestSchema('/v1/numbers/search-near', NumberDiscoverySearchResponse, { number }).then(
    ({ numbers }) => numbers.filter(canOrderNumberQuote),
    () => 'failed',
  );
}
