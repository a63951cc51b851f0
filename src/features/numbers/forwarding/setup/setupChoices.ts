import {
  carrierForwarding,
  decode,
  defaultForwardingRingSeconds,
  likelyCarriers,
  ForwardingRingSeconds,
  type ForwardingScope,
  type NumberCarrierView,
  type WorkspaceLine,
} from '@/domain';

export const standardCarrierId = 'standard-gsm';
export const googleVoiceId = 'us-google-voice';

type Line = Pick<WorkspaceLine, 'id' | 'voice' | 'inbound' | 'redirectedNumbers'>;

export const takesCalls = ({ voice, inbound }: Line) => Boolean(voice && inbound);

export const forwardedNumber = (line: Line | undefined, number: string) =>
  line?.redirectedNumbers?.find((source) => source.number === number);

/** The line that the owner comes from or has chosen, else the one that the number forwards to. */
export function forwardingLine<Kind extends Line>(
  lines: readonly Kind[],
  number: string,
  preferredId?: string,
): Kind | undefined {
  const incoming = lines.filter(takesCalls);
  return (
    incoming.find(({ id }) => id === preferredId) ??
    incoming.find((line) => forwardedNumber(line, number)) ??
    incoming[0]
  );
}

export function forwardingScope(scopes: {
  picked?: ForwardingScope;
  saved?: ForwardingScope;
  device: ForwardingScope;
}): ForwardingScope {
  return scopes.picked ?? scopes.saved ?? scopes.device;
}

export function ringTimeChoice(allowed: readonly number[], saved?: number): ForwardingRingSeconds {
  const seconds = decode(ForwardingRingSeconds, saved);
  return seconds && allowed.includes(seconds) ? seconds : defaultForwardingRingSeconds;
}

/** A carrier may take any second up to two minutes, of which a line keeps a few. */
export const ringTimeOptions = (allowed: readonly number[]) =>
  allowed.filter((seconds) => decode(ForwardingRingSeconds, seconds) !== undefined);

type CarrierRow = { id: string; title: string; detail?: string };

export function carrierChoiceRows(number: string, suggested: readonly string[] = []): CarrierRow[] {
  const ids = [...new Set([...suggested, ...likelyCarriers(number)])];
  const named = ids.flatMap((id) => {
    const row = id !== standardCarrierId && carrierForwarding.find((known) => known.id === id);
    return row ? [{ id, title: row.name }] : [];
  });
  return [
    ...named.slice(0, 6),
    { id: standardCarrierId, title: 'Other', detail: 'Standard codes work on most carriers.' },
  ];
}

/** A network's name doesn't settle it: several carriers with different codes can share a network. */
export function carrierUnsettled(
  view: Pick<NumberCarrierView, 'selectedCarrierId' | 'match'> | undefined,
): boolean {
  return view !== undefined && !view.selectedCarrierId && view.match !== 'carrier';
}

/** Until then nobody can tell which codes work: another carrier's would change nothing, or too much. */
export const carrierKnown = (view: NumberCarrierView | undefined): view is NumberCarrierView =>
  view !== undefined && (view.lookupStatus !== 'pending' || !carrierUnsettled(view));
