import type { ContactIdentitySourceRecord } from './identityState';

/** A source that isn't there keeps nothing of the contact. */
export function withoutData(source: ContactIdentitySourceRecord): ContactIdentitySourceRecord {
  return { ...source, data: { displayName: '', phones: [], emails: [] } };
}

/** The next revision of a source that can't be seen any more. */
export function madeUnavailable(source: ContactIdentitySourceRecord): ContactIdentitySourceRecord {
  return { ...withoutData(source), revision: source.revision + 1, availability: 'unavailable' };
}
