import {
  cellSetupProgress,
  formatVizezNumber,
  isOwnLine,
  type RedirectedNumber,
  type WorkspaceLine,
} from '@/domain';

/** The numbers that may forward to these lines: no lines themselves, and not known to be off. */
export const mayForwardTo = (lines: readonly WorkspaceLine[]): RedirectedNumber[] =>
  lines
    .flatMap(({ redirectedNumbers = [] }) => redirectedNumbers)
    .filter(
      ({ number }) =>
        !isOwnLine(lines, number) &&
        cellSetupProgress({ number, verifiedAt: 0 }, lines).forwarding !== 'off',
    );

/**
 * To be told before the lines to which these numbers forward are given up or left: their carriers
 * know nothing of it. `receiver` gets the calls from then on.
 */
export function forwardingLeft(
  sources: readonly RedirectedNumber[],
  receiver = 'Whoever is given your Zandle number next',
) {
  const [first] = sources;
  if (!first) return undefined;
  const named = [...new Set(sources.map(({ number }) => formatVizezNumber(number)))].join(', ');
  return {
    sources,
    first,
    warning: `${named} may go on forwarding calls. ${receiver} would get them. Turn off forwarding first.`,
  };
}
