import { z } from 'zod';
import { readWholeNumber } from '../../base/phoneNumbers';
import { refused } from '../../calls/liveError';
import type { CarrierForwardingRow } from './carrierForwardingRow';
import { carrierForwarding } from './forwardingCode';
import { ForwardingRestore } from './forwardingRestore';

/** What is known about the carrier of one cell number. */
export const NumberCarrier = z.object({
  number: z.string(),
  lookupStatus: z.enum(['pending', 'found', 'unavailable']),
  checkedAt: z.number(),
  country: z.string().optional(),
  name: z.string().optional(),
  networkName: z.string().optional(),
  mccMnc: z.string().optional(),
  /** The network code of the SIM in the owner's phone, as the phone reads it. */
  simMccMnc: z.string().optional(),
  selectedCarrierId: z.string().optional(),
  selectedAt: z.number().optional(),
  restore: ForwardingRestore.optional(),
});
export type NumberCarrier = z.infer<typeof NumberCarrier>;

export const NumberCarrierView = NumberCarrier.extend({
  /** What named the carrier: its own name, or its network's name or code. */
  match: z.enum(['carrier', 'network', 'ambiguous', 'unknown']),
  detectedCarrierId: z.string().optional(),
  /** The carriers worth offering first. */
  candidates: z.array(z.string()),
  effectiveCarrierId: z.string(),
});
export type NumberCarrierView = z.infer<typeof NumberCarrierView>;

/** Matches a lookup to the forwarding catalog. The SIM only suggests: it may be another number's. */
export function numberCarrierView(record: NumberCarrier): NumberCarrierView {
  const country = readWholeNumber(record.number)?.country;
  const domestic = carrierForwarding.filter((row) => row.country === country);
  const { rows, kind } =
    record.country !== undefined && record.country !== country
      ? { rows: [], kind: 'network' as const }
      : lookupMatches(record, domestic);
  const simRows = withNetworkCode(domestic, record.simMccMnc);

  const detectedCarrierId = rows.length === 1 ? rows[0]?.id : undefined;
  const selected = carrierForwarding.find(({ id }) => id === record.selectedCarrierId);
  return {
    ...record,
    match: rows.length === 0 ? 'unknown' : rows.length > 1 ? 'ambiguous' : kind,
    ...(detectedCarrierId !== undefined && { detectedCarrierId }),
    candidates: [...new Set([...rows, ...simRows].map(({ id }) => id))],
    effectiveCarrierId: selected?.id ?? detectedCarrierId ?? 'standard-gsm',
  };
}

/** Keeps the owner's own choice of carrier; "standard-gsm" stands for another one. */
export function correctNumberCarrier(
  record: NumberCarrier,
  selectedCarrierId: unknown,
  selectedAt: number,
): NumberCarrier {
  const row = carrierForwarding.find(({ id }) => id === selectedCarrierId);
  if (!row) throw refused(400, 'Choose a carrier from the list.');
  return { ...record, selectedCarrierId: row.id, selectedAt };
}

function lookupMatches(
  { name, networkName, mccMnc }: NumberCarrier,
  rows: readonly CarrierForwardingRow[],
): { rows: readonly CarrierForwardingRow[]; kind: 'carrier' | 'network' } {
  const byName = withAlias(rows, name);
  if (byName.length > 0) return { rows: byName, kind: 'carrier' };
  const byNetwork = withAlias(rows, networkName);
  return {
    rows: byNetwork.length > 0 ? byNetwork : withNetworkCode(rows, mccMnc),
    kind: 'network',
  };
}

function withAlias(rows: readonly CarrierForwardingRow[], name: string | undefined) {
  if (name === undefined) return [];
  const wanted = comparableName(name);
  return rows.filter(({ aliases }) => aliases.some((alias) => comparableName(alias) === wanted));
}

function withNetworkCode(rows: readonly CarrierForwardingRow[], code: string | undefined) {
  return code === undefined ? [] : rows.filter(({ mccMncs }) => mccMncs.includes(code));
}

function comparableName(name: string): string {
  return name.toLowerCase().replace(/[^a-z0-9]/g, '');
}
