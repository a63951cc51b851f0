import { z } from 'zod';
import { carrierNetworkCodes } from './carrierNetworkCodes';

export const ForwardingCondition = z.enum(['no-answer', 'busy', 'unreachable', 'all']);
export type ForwardingCondition = z.infer<typeof ForwardingCondition>;

/** How one forwarding condition is switched on one carrier. Templates hold "{number}" once. */
export type CarrierConditionCodes = {
  /** "standard": the generic code of the GSM standard. "unsupported": the carrier can't do it. */
  readonly evidence: 'standard' | 'verified' | 'unverified' | 'unsupported';
  readonly set?: string;
  readonly remove?: string;
  readonly check?: string;
  /** The conditions that the same code always changes together. */
  readonly combinedWith?: readonly ForwardingCondition[];
};

/** The no-answer code with a ring time, whose template holds "{number}" and "{seconds}" once each. */
export type CarrierForwardingTimer = {
  readonly evidence: 'verified' | 'unverified';
  readonly allowedSeconds: readonly number[];
  readonly set?: string;
  /** The carrier's fixed ring time, where it is documented but can't be chosen. */
  readonly defaultSeconds?: number;
};

export type CarrierForwardingRow = {
  readonly id: string;
  /** ISO 3166-1 alpha-2; "ZZ" for the row that stands for no carrier. */
  readonly country: string;
  readonly name: string;
  /** The names under which a carrier lookup may report this carrier. */
  readonly aliases: readonly string[];
  /** Mobile network codes: country code and network code in one text of 5 or 6 digits. */
  readonly mccMncs: readonly string[];
  /** The rows whose networks this carrier runs on. */
  readonly hosts: readonly string[];
  readonly hostEvidence: 'verified' | 'unverified';
  readonly method:
    | 'gsm'
    | 'verizon'
    | 'carrier-specific'
    | 'vizez-settings'
    | 'app-or-web'
    | 'unverified';
  readonly conditions: Readonly<Record<ForwardingCondition, CarrierConditionCodes>>;
  readonly timer: CarrierForwardingTimer;
  /** The numbers the carrier is documented to forward to; "unverified" restricts nothing. */
  readonly destination: 'unverified' | 'domestic' | 'same-network' | 'US' | 'NANP';
  readonly numberFormat: 'e164' | 'national' | 'national10' | 'national11';
  readonly caveats: readonly string[];
  readonly cancelConditional?: string;
  readonly cancelAll?: string;
  /** Where missed calls go back to when forwarding is turned off. */
  readonly voicemail?: string;
  readonly networkSource: { readonly url: string; readonly asOf: string } | null;
  readonly source: { readonly url: string; readonly checkedAt: string; readonly scope: string };
};

type OwnFields = Pick<CarrierForwardingRow, 'id' | 'country' | 'name'> &
  Partial<Omit<CarrierForwardingRow, 'conditions' | 'source'>> & {
    readonly conditions?: Partial<CarrierForwardingRow['conditions']>;
    readonly page: string;
    readonly pageScope?: string;
  };

export const unconfirmed: CarrierConditionCodes = { evidence: 'unverified' };

/** A row from what sets it apart: all that it leaves out is unconfirmed or unrestricted. */
export function entry({ page, pageScope = 'mobile', conditions, ...own }: OwnFields) {
  const mccMncs = carrierNetworkCodes[own.id] ?? [];
  const row: CarrierForwardingRow = {
    aliases: [own.name],
    mccMncs,
    hosts: [],
    hostEvidence: 'unverified',
    method: 'unverified',
    timer: { evidence: 'unverified', allowedSeconds: [] },
    destination: 'unverified',
    numberFormat: 'e164',
    caveats: [],
    networkSource: mccMncs.length > 0 ? networkRegister(own.country) : null,
    ...own,
    conditions: {
      'no-answer': unconfirmed,
      busy: unconfirmed,
      unreachable: unconfirmed,
      all: unconfirmed,
      ...conditions,
    },
    source: { url: page, checkedAt: '2026-10-29', scope: pageScope },
  };
  return row;
}

function networkRegister(country: string) {
  return country === 'DE'
    ? { url: 'https://www.bundesnetzagentur.de', asOf: '2026-08-03' }
    : { url: 'https://www.itu.int/pub/T-SP-E.212B', asOf: '2023-11-15' };
}
