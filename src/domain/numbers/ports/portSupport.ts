import { supportAddress } from '../../base/serviceHosts';
import type { PortOrder } from './portOrder';

/** The carriers' reasons that support may be told: they say nothing of the account itself. */
const knownPortReasons: ReadonlySet<string> = new Set([
  'ACCOUNT_NUMBER_MISMATCH',
  'PIN_MISMATCH',
  'PIN_PASSCODE_MISMATCH',
  'ADDRESS_MISMATCH',
  'NAME_MISMATCH',
  'LOA_ILLEGIBLE',
  'LOA_MISSING',
  'PORTING_ORDER_SPLIT_REQUIRED',
  'DRAFT_DELETED',
]);

/** Opens a mail that asks for help with one transfer, without anything secret of it. */
export function portSupportUrl(order: PortOrder): string {
  const reasons = order.reasons
    .map(({ code }) => code)
    .filter((code) => knownPortReasons.has(code));
  const body = [
    'Please help me with this number transfer.',
    `Transfer: ${order.id}`,
    `Reference: ${order.reference}`,
    `Number: ${order.number}`,
    `Status: ${order.status}`,
    `Carrier: ${order.losingCarrier ?? 'Not identified'}`,
    `Carrier update: ${order.providerUpdatedAt ?? 'Not available'}`,
    `Transfer date: ${order.focAt ?? 'Not confirmed'}`,
    `Reason codes: ${reasons.join(', ') || 'None'}`,
    'My PIN, account credentials and documents are not included.',
  ].join('\n');
  const subject = `Number transfer ${order.id}`;
  return `mailto:${supportAddress}?subject=${encodeURIComponent(subject)}&body=${encodeURIComponent(body)}`;
}
