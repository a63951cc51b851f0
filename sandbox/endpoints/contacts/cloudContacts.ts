/*
 * Serves the contacts of an account's connected Google accounts together with those saved in the
 * service, and keeps the user's decisions that two contacts are not the same. Each read builds the
 * sources anew and compares them with what was last served, which is how the revision moves. A
 * decision only changes the stored separations, and the next read notices it.
 */
import { z } from 'zod';
import {
  CloudContactDecision,
  type GoogleContactSource,
  type GoogleContactsResponse,
} from '@/domain/contacts/identity/records/cloudContacts';
import type {
  ContactIdentitySeparation,
  ContactIdentitySourceRecord,
} from '@/domain/contacts/identity/records/identityState';
import {
  googleContactSourceId,
  manualContactSourceId,
} from '@/domain/contacts/identity/records/sourceReference';
import { accept } from '../../accept';
import { type Account, perAccount } from '../../account';
import { googleAddressBook } from '../../demo/googleAddressBook';
import { get, post } from '../../endpoint';
import { phoneOf } from '../../phone';
import { googleAccountsOf } from '../google';

const GoogleContacts = z.array(
  z.object({
    id: z.string().min(1),
    displayName: z.string(),
    phones: z.array(z.string()).default([]),
    emails: z.array(z.string()).default([]),
    organization: z.string().optional(),
  }),
);

const cloudOf = perAccount(() => ({
  /** What every connected Google account holds. */
  contacts: GoogleContacts.parse(googleAddressBook),
  separations: new Map<string, ContactIdentitySeparation>(),
  revision: 0,
  /** Everything, as it stood at that revision. */
  contents: '',
}));

export const cloudContactEndpoints = [
  get('/v1/google/contacts', ({ account, query }): GoogleContactsResponse => {
    // Brings the revision up to date before the comparison, so a change since the last read is not
    // answered with unchanged.
    const { revision, sources, separations } = cloudContactsOf(account);
    if (query.get('knownRevision') === String(revision)) {
      return { revision, unchanged: true, sources: [], separations: [] };
    }
    // Always two pages, so that the app's paging is always at work.
    const half = Math.ceil(sources.length / 2);
    // Any cursor means the second half. Five sources give pages of three and two; a single source
    // fits the first page, which then names no next one. Separations come with the first page
    // only.
    if (query.has('cursor')) return { revision, sources: sources.slice(half), separations: [] };
    const more = half < sources.length && { nextCursor: 'page/2' };
    return { revision, sources: sources.slice(0, half), separations, ...more };
  }),

  post('/v1/google/contacts/decisions', ({ account, body }) => {
    const decision = accept(CloudContactDecision, body, 'Review these contacts again.');
    // createdAt is the revision at the time of the decision, not a clock time.
    const { separations, revision: createdAt } = cloudOf(account);
    // As the device names the separation that its command made: that is the name it clears it by.
    const id = `separation:${decision.id}`;
    if (decision.kind === 'clear') {
      const separation = separations.get(decision.separationId);
      // The separation is marked, not removed, so the next read still lists it and the app learns
      // that it was cleared.
      if (separation) separations.set(separation.id, { ...separation, cleared: true });
    } else if (!separations.has(id)) {
      // Reached only for a new id, so a repeated decision does not bring back a separation that
      // has been cleared since.
      const { left, right } = decision;
      separations.set(id, { id, left, right, cleared: false, origin: 'not-same', createdAt });
    }
    return { applied: true };
  }),
];

export const cloudContactSwitches = [
  post('/google/contacts', ({ account, body }) => {
    const change = z.object({ contacts: GoogleContacts });
    // Replaces the contacts for all of the account's Google connections at once.
    cloudOf(account).contacts = accept(change, body, 'List the contacts.').contacts;
  }),
];

function cloudContactsOf(account: Account) {
  const cloud = cloudOf(account);
  const sources = sourcesOf(account);
  const separations = [...cloud.separations.values()];
  const contents = JSON.stringify([sources, separations]);
  // Goes up by one per read that finds a difference, however many changes came before it.
  if (contents !== cloud.contents) Object.assign(cloud, { contents, revision: cloud.revision + 1 });
  return { revision: cloud.revision, sources, separations };
}

/** With Google's contacts come the service's own, so that the app can tell who is in several places. */
function sourcesOf(account: Account): GoogleContactSource[] {
  const saved = [...phoneOf(account).contacts.values()].map(
    ({ id: contactId, ownerId: _owner, sources: _sources, ...data }) =>
      source(account, 'Added in Zandle', { _tag: 'Manual', contactId }, data),
  );
  // Every connection holds the same contacts: two connections and five contacts give ten sources,
  // told apart by the connection in their ids.
  const imported = googleAccountsOf(account).flatMap(({ id: connectionId, email }) =>
    cloudOf(account).contacts.map(({ id: contactId, ...data }) =>
      source(account, email, { _tag: 'Google', connectionId, contactId, resourceNames: [] }, data),
    ),
  );
  return [...saved, ...imported];
}

function source(
  { id: ownerId }: Account,
  label: string,
  reference: Exclude<ContactIdentitySourceRecord['reference'], { _tag: 'Device' }>,
  data: ContactIdentitySourceRecord['data'],
): GoogleContactSource {
  // Built from the reference alone, so a source keeps its id when its name or numbers change.
  const id =
    reference._tag === 'Google'
      ? googleContactSourceId(reference.connectionId, reference.contactId)
      : manualContactSourceId(reference.contactId);
  const standing = { scope: 'cloud', createdAt: 0, revision: 1, availability: 'active' } as const;
  return {
    source: { id, ownerId, anchorId: `anchor:${id}`, reference, data, ...standing },
    label,
    fieldProvenance: [{ field: 'name', sourceId: id }],
  };
}
