import { vizezNumberCountry } from '../../calls/numberFormatting';
import type { CarrierForwardingRow, ForwardingCondition } from './carrierForwardingRow';
import { carrierForwarding } from './forwardingCode';

/** The row of a carrier, or Standard GSM for one that isn't known. */
export function forwardingCarrier(carrierId: string): CarrierForwardingRow {
  const row = carrierForwarding.find(({ id }) => id === carrierId);
  return row ?? standardGsm();
}

export function standardGsm(): CarrierForwardingRow {
  const row = carrierForwarding.find(({ id }) => id === 'standard-gsm');
  if (!row) throw new Error('The forwarding catalog lists Standard GSM.');
  return row;
}

/** These carriers change no-answer and busy by one code, and forward no unreachable phone. */
export function verizonFamily(row: CarrierForwardingRow): boolean {
  return row.method === 'verizon';
}

/** The carriers to offer for a number of which no more is known than where it is from. */
export function likelyCarriers(number: string): string[] {
  const country = vizezNumberCountry(number) ?? 'US';
  if (country === 'US') return ['us-t-mobile', 'us-att', 'us-verizon'];
  return carrierForwarding.filter((row) => row.country === country).map(({ id }) => id);
}

/** Nothing but the carrier's own app can turn it on. Google Voice lets a line be linked there. */
export const forwardsInAppOnly = (carrierId: string) =>
  carrierId !== 'us-google-voice' && forwardingCarrier(carrierId).method === 'app-or-web';

/** Whether the generic codes are worth a try where the carrier has confirmed none of its own. */
export function redirectUsesStandard(
  row: CarrierForwardingRow,
  condition: ForwardingCondition,
): boolean {
  return (
    row.conditions[condition].evidence === 'unverified' &&
    (row.method === 'gsm' || row.method === 'vizez-settings' || row.method === 'unverified')
  );
}

/** The ring times to offer, in seconds; none where the carrier sets its own. */
export function forwardingRingTimes(carrierId: string): readonly number[] {
  const row = forwardingCarrier(carrierId);
  return row.timer.set !== undefined && !verizonFamily(row) ? row.timer.allowedSeconds : [];
}
