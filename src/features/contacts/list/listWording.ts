/*
 * Chooses the words for the contact list: its action entries, what it says when empty, and the
 * spoken hint of a row. These are plain functions of their arguments, with no state between calls.
 */
import { joinPresent } from '@/presentation';
import type { EmptyStateProps } from '@/ui';
import type { DirectoryControls } from '@/workspace';
import type { FallbackRow } from './fallbackSections';

export type ListAction = { id: 'import' | 'duplicates'; title: string; enabled: boolean };

export const IMPORT_TITLE = 'Import device contacts';

export function listActions({
  importAvailable,
  importing,
  duplicateCount,
}: Pick<DirectoryControls, 'importAvailable' | 'importing' | 'duplicateCount'>): ListAction[] {
  const actions: ListAction[] = [];
  // A running import keeps its entry, disabled and with another title. With `importing` true and 3
  // duplicates the result is a disabled "Importing contacts…" followed by "Review 3 possible
  // duplicates".
  if (importAvailable) {
    const title = importing ? 'Importing contacts…' : IMPORT_TITLE;
    actions.push({ id: 'import', title, enabled: !importing });
  }
  if (duplicateCount > 0) {
    const title = `Review ${duplicateCount} possible duplicates`;
    actions.push({ id: 'duplicates', title, enabled: true });
  }
  return actions;
}

export function emptyList(searching: boolean, filter: string, message: string): EmptyStateProps {
  // A search outranks the filter: an empty search inside favorites speaks of the search.
  if (searching) {
    return {
      glyph: 'search',
      title: 'No matching contacts',
      detail: 'Try a name or phone number.',
    };
  }
  switch (filter) {
    case 'all':
      return { glyph: 'group', title: 'Your contacts', detail: message };
    case 'favorites':
      return {
        glyph: 'star',
        title: 'No favorite contacts',
        detail: 'Open a contact to add a favorite.',
      };
    case 'follow-up':
      return {
        glyph: 'flag',
        title: 'No follow-ups',
        detail: 'Follow-ups from your calls show here.',
      };
    // Filters for a group land here, as their ids can't be listed as cases.
    default:
      return { glyph: 'group', title: 'No contacts in this group' };
  }
}

export function rowHint({ detail, line, badge, favorite }: FallbackRow): string | undefined {
  const label = line?.label.trim();
  // Keeps the word from being doubled: "Work" becomes "Work line", but "Home Line" stays as it is.
  const lineName = label && (/line$/i.test(label) ? label : `${label} line`);
  return joinPresent([detail, lineName, badge, favorite && 'Favorite'], '. ') || undefined;
}
