import { useMemo } from 'react';
import {
  currentForwarding,
  type CurrentForwarding,
  type CurrentLine,
  type RedirectedNumber,
  type WorkspaceLine,
} from '@/domain';
import { provenTypes } from '../test-calls/testConditions';
import {
  callsSentTo,
  codesChangedAt,
  noCodes,
  sentElsewhere,
  withCodesHeard,
} from './codesInPlace';
import { codesKey, forwardCodes } from './codesOfNumbers';
import { useDeviceRecords } from './deviceRecords';
import { initialProgress, progressKey } from './setupProgress';
import { forwardSetups } from './useForwardProgress';

type ForwardedLine = Pick<WorkspaceLine, 'id' | 'redirectedNumbers'>;

/** The lines with only what still holds of the numbers that forward into them. */
export function useCurrentForwarding<Line extends ForwardedLine>(
  lines: readonly Line[],
): CurrentLine<Line>[] {
  const codesOf = useCodesOf(lines);
  const setups = useDeviceRecords(
    forwardSetups,
    sourcesOf(lines).map(({ lineId, number }) => progressKey(lineId, number)),
  );
  return useMemo(() => {
    const proven = (source: CurrentForwarding) => {
      const setup = setups.get(progressKey(source.lineId, source.number)) ?? initialProgress;
      return { ...source, forwardTypes: provenTypes(source, setup) };
    };
    return currentForwarding(lines, (source) => codesChangedAt(codesOf(source.number), source)).map(
      (line) => ({ ...line, redirectedNumbers: line.redirectedNumbers?.map(proven) }),
    );
  }, [codesOf, lines, setups]);
}

/** The same without the numbers whose calls have been sent to another line, whoever's it is. */
export function useForwardingHere<Line extends ForwardedLine>(
  lines: readonly Line[],
): CurrentLine<Line>[] {
  const current = useCurrentForwarding(lines);
  const codesOf = useCodesOf(lines);
  return useMemo(
    () =>
      current.map((line) => ({
        ...line,
        redirectedNumbers: line.redirectedNumbers?.filter(
          (source) => !sentElsewhere(codesOf(source.number), source),
        ),
      })),
    [codesOf, current],
  );
}

/** The codes that a number's carrier goes by, as far as anything tells. Nothing until they are read. */
export function useCodesInPlace(number: string, lines: readonly WorkspaceLine[]) {
  const key = codesKey(number);
  const codes = useDeviceRecords(forwardCodes, [key]).get(key);
  return useMemo(() => codes && withCodesHeard(codes, number, lines), [codes, number, lines]);
}

/** Where the codes that were dialed last have sent a number's calls, or ended that. */
export function useSentTo(number: string | undefined) {
  const key = codesKey(number ?? '');
  return callsSentTo(useDeviceRecords(forwardCodes, number ? [key] : []).get(key) ?? noCodes);
}

/** What still holds of one line's numbers as a page shows them: with newer tests, or other choices. */
export function useCurrentSources(
  lines: readonly ForwardedLine[],
  lineId: string | undefined,
  shown: (source: RedirectedNumber) => RedirectedNumber,
): readonly CurrentForwarding[] {
  const current = useCurrentForwarding(
    lines.map((line) =>
      line.id === lineId
        ? { ...line, redirectedNumbers: line.redirectedNumbers?.map(shown) }
        : line,
    ),
  );
  return current.find(({ id }) => id === lineId)?.redirectedNumbers ?? [];
}

const sourcesOf = (lines: readonly ForwardedLine[]) =>
  lines.flatMap(({ redirectedNumbers = [] }) => redirectedNumbers);

function useCodesOf(lines: readonly ForwardedLine[]) {
  const records = useDeviceRecords(
    forwardCodes,
    sourcesOf(lines).map(({ number }) => codesKey(number)),
  );
  return useMemo(() => (number: string) => records.get(codesKey(number)) ?? noCodes, [records]);
}
