import { forwardingTurnedOffAt, formatVizezNumber, type RedirectedNumber } from '@/domain';

/**
 * To be told before the lines to which these numbers forward are given up or left: their carriers
 * know nothing of it. `receiver` gets the calls from then on.
 */
export function forwardingLeft(
  numbers: readonly RedirectedNumber[],
  receiver = 'Whoever is given your Zandle number next',
) {
  const sources = numbers.filter((source) => forwardingTurnedOffAt(source) === undefined);
  const [first] = sources;
  if (!first) return undefined;
  const named = [...new Set(sources.map(({ number }) => formatVizezNumber(number)))].join(', ');
  return {
    sources,
    first,
    warning: `${named} may go on forwarding calls. ${receiver} would get them. Turn off forwarding first.`,
  };
}
