import { isInternationalNumber, resolveContactNumber } from '../../numberResolution';
import { contactEmailKey } from '../contactEmailKey';
import type { ContactIdentitySourceRecord, ContactIdentityState } from '../records/identityState';
import { isPerson, selfValue } from '../records/stateLookup';

/** What is known of a source, and what it can be matched by. */
export interface Standing {
  readonly id: string;
  readonly anchorId: string;
  readonly revision: number;
  /** Where the source stands in the list of its state. */
  readonly place: number;
  /** Only a person is ever matched. `pending` sources may be the owner, who hasn't said yet. */
  readonly role: 'person' | 'me' | 'pending' | 'absent';
  /** Its phone numbers and e-mail addresses, each once. */
  readonly keys: readonly string[];
  readonly displayName: string;
  /** The ids of those it hangs together with, itself among them. The derivation finds them out. */
  circle: readonly string[] | undefined;
  personId: string | undefined;
}

export function describeSource(
  state: ContactIdentityState,
  source: ContactIdentitySourceRecord,
  place: number,
): Standing {
  const role = roleOf(state, source);
  return {
    id: source.id,
    anchorId: source.anchorId,
    revision: source.revision,
    place,
    role,
    keys: role === 'person' ? contactKeys(source) : [],
    displayName: source.data.displayName,
    circle: undefined,
    personId: undefined,
  };
}

function roleOf(
  state: ContactIdentityState,
  source: ContactIdentitySourceRecord,
): Standing['role'] {
  if (isPerson(state, source)) return 'person';
  if (source.availability !== 'active') return 'absent';
  return selfValue(state, source.id) === 'me' ? 'me' : 'pending';
}

function contactKeys({ data }: ContactIdentitySourceRecord): string[] {
  const keys = new Set<string | undefined>();
  for (const phone of data.phones) keys.add(phoneKey(phone));
  for (const email of data.emails) keys.add(contactEmailKey(email));
  keys.delete(undefined);
  return [...keys] as string[];
}

/** No country is assumed: a number without its "+" may be anyone's. */
function phoneKey(phone: string): string | undefined {
  return isInternationalNumber(phone) ? resolveContactNumber(phone) : undefined;
}

/** Only an address holds an at sign, so numbers and addresses never meet. */
export function isEmailKey(key: string): boolean {
  return key.includes('@');
}
