/*
 * Works out what a contacts list shows around its rows from the publication on offer.
 * `legacyContacts` finds the old favorites to review, and `offeredControls` takes such a list and
 * shows its names. Both depend on `isDisplayReady`, which wants a scope, loaded contacts and a
 * value for the favorites.
 */
import type { OwnerContactReplica } from '@/domain';
import { shareStructure } from '@/state';
import { contactDirectoryFilters } from '../rows/directoryFilters';
import { contactDirectoryPresentation } from '../rows/directoryPresentation';
import {
  DIRECTORY_PROTOCOL_VERSION,
  isDisplayReady,
  type DirectoryControls,
  type DirectoryPublication,
} from './directoryRecords';

/**
 * The state without a directory: the empty scope matches no action, and the sequences start at 0.
 */
export const noControls: DirectoryControls = {
  protocolVersion: DIRECTORY_PROTOCOL_VERSION,
  acceptedSequence: 0,
  controlsSequence: 0,
  displayReady: false,
  scope: '',
  activationEpoch: '',
  ready: false,
  favoritesError: null,
  shared: false,
  ...contactDirectoryPresentation(false),
  importing: false,
  duplicateCount: 0,
  legacyNames: [],
  filters: [],
  myCard: null,
  contactCount: 0,
};

/** The controls for a publication, under the numbers of the shown ones: themselves, if they say the same. */
export function offeredControls(
  shown: DirectoryControls,
  last: DirectoryPublication | null,
  offered: DirectoryPublication,
  legacy: readonly OwnerContactReplica[],
): DirectoryControls {
  const { activation, favorites, personal, summaries } = offered;
  // Stricter than the publication's own `displayReady`: with 40 contacts loaded but no favorites
  // yet this is false, and `contactCount` stays 0.
  const displayReady = isDisplayReady(offered);
  const texts = contactDirectoryPresentation(!personal, offered.accountName);
  // Filters depend on the summaries alone, so the same object lets the shown list be kept. The
  // null check matters for a first publication without summaries: `noControls` has no filters, and
  // "All" and "Favorites" must still be made.
  const hasSameFilters = last !== null && last.summaries === summaries;
  // Spreading `shown` first carries over the protocol version and both sequence numbers, which
  // nothing below overwrites.
  return shareStructure(shown, {
    ...shown,
    displayReady,
    scope: activation.scope,
    activationEpoch: activation.epoch,
    ready: displayReady && favorites.ready,
    favoritesError: favorites.error,
    shared: !personal,
    ...texts,
    emptyMessage: waitingMessage(offered) ?? texts.emptyMessage,
    importing: offered.importing,
    duplicateCount: offered.duplicateCount,
    legacyNames: legacy.map(({ name }) => name),
    filters: hasSameFilters ? shown.filters : contactDirectoryFilters(summaries),
    myCard: (personal && offered.myCard) || null,
    contactCount: displayReady ? offered.contacts.length : 0,
  });
}

/** The favorites of the app's previous version that are still among the contacts. */
export function legacyContacts(offered: DirectoryPublication): OwnerContactReplica[] {
  const { legacyIds } = offered.favorites;
  if (!offered.personal || !isDisplayReady(offered) || legacyIds.length === 0) return [];
  const ids = new Set(legacyIds);
  // Keeps the order of the contacts, not of the ids: ids b, x, a against contacts a, b, c give a,
  // b.
  return offered.contacts.filter(({ id }) => ids.has(id));
}

/**
 * Contacts are reported before favorites. An error only counts while favorites have no value; once
 * they have one, the usual empty message applies and the error is left to `favoritesError`.
 */
function waitingMessage({ displayReady, favorites }: DirectoryPublication): string | undefined {
  if (!displayReady) return 'Loading contacts…';
  if (favorites.hasValue) return undefined;
  return favorites.error
    ? 'Favorites could not be loaded. Retry to show your contacts.'
    : 'Loading favorites…';
}
