/*
 * Turns contacts into directory rows and search texts, and remembers both under the contact object
 * itself. `snapshot` sends each contact through `rowOf`, which hands back the earlier row object
 * where nothing shown has changed, so unchanged rows keep their identity. A contact that arrives
 * as a new object is built anew, and the weak maps let go of the old one.
 */
import type { OwnerContactReplica } from '@/domain';
import { deepEqual } from '@/state';
import type { ContactSummaries, ContactSummary } from '../summaries/contactSummary';
import { directoryRow, rowInputs, type DirectoryRow, type RowInputs } from './directoryRow';
import { contactDirectorySearchText } from './directorySearch';

export type ContactDirectoryDerivations = {
  searchText(contact: OwnerContactReplica): string;
  /** One row for each contact, in their order. Without a scope there is no directory. */
  snapshot(
    scope: string,
    contacts: readonly OwnerContactReplica[],
    favoriteIds: readonly string[],
    summaries?: ContactSummaries,
  ): { scope: string; rows: DirectoryRow[] };
  clear(): void;
};

type Built = { row: DirectoryRow; inputs: RowInputs; summary: ContactSummary | undefined };

/** Builds a contact's row and search text once, and again only when something they show has changed. */
export function createContactDirectoryDerivations(): ContactDirectoryDerivations {
  let texts = new WeakMap<OwnerContactReplica, string>();
  let built = new WeakMap<OwnerContactReplica, Built>();

  function searchText(contact: OwnerContactReplica): string {
    let text = texts.get(contact);
    if (text === undefined) texts.set(contact, (text = contactDirectorySearchText(contact)));
    return text;
  }

  function rowOf(contact: OwnerContactReplica, favorite: boolean, summary?: ContactSummary) {
    const last = built.get(contact);
    // The short way: the same summary object and the same star need no comparison by value.
    if (last && last.summary === summary && last.inputs.favorite === favorite) return last.row;
    const inputs = rowInputs(favorite, summary);
    // A new summary object may still say the same. With equal subtitle, marks and star the old row
    // stays, and storing the new summary lets the next call take the short way.
    const row =
      last && deepEqual(last.inputs, inputs) ? last.row : directoryRow(contact, inputs, searchText);
    built.set(contact, { row, inputs, summary });
    return row;
  }

  return {
    searchText,
    snapshot(scope, contacts, favoriteIds, summaries) {
      const favorites = new Set(favoriteIds);
      const rows = (scope ? contacts : []).map((contact) =>
        rowOf(contact, favorites.has(contact.id), summaries?.get(contact.id)),
      );
      return { scope, rows };
    },
    clear() {
      // A WeakMap can't be emptied, so both are replaced. Rows handed out earlier still work, as
      // `searchText` looks in whichever map is current.
      texts = new WeakMap();
      built = new WeakMap();
    },
  };
}

/** The rows, with nothing remembered. */
export const contactDirectorySnapshot: ContactDirectoryDerivations['snapshot'] = (...inputs) =>
  createContactDirectoryDerivations().snapshot(...inputs);
