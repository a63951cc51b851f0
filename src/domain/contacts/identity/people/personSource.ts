import { isInternationalNumber, resolveContactNumber } from '../../numberResolution';
import { contactEmailKey } from '../contactEmailKey';
import type { ContactIdentitySourceRecord } from '../records/identityState';

/** A source that describes somebody, with what it can be matched by. */
export interface PersonSource {
  readonly id: string;
  readonly anchorId: string;
  readonly revision: number;
  /** The id as JSON text: pairs of sources are listed in the order of these. */
  readonly quotedId: string;
  /** Its phone numbers and e-mail addresses, each once. */
  readonly keys: readonly string[];
  /** Empty for a source without a name. */
  readonly name: string;
}

export function personSource(source: ContactIdentitySourceRecord): PersonSource {
  const { displayName, phones, emails } = source.data;
  // No country is assumed: a number without its "+" may be anyone's.
  const numbers = phones.filter(isInternationalNumber).map((phone) => resolveContactNumber(phone));
  const keys = [...numbers, ...emails.map(contactEmailKey)].filter((key) => key !== undefined);
  return {
    id: source.id,
    anchorId: source.anchorId,
    revision: source.revision,
    quotedId: JSON.stringify(source.id),
    keys: [...new Set(keys)],
    name: displayName.normalize('NFKC').trim().replace(/\s+/g, ' ').toLowerCase(),
  };
}

/** Only an address holds an at sign, so numbers and addresses never meet. */
export function isEmailKey(key: string): boolean {
  return key.includes('@');
}
