/*
 * Keeps uploaded contact rows under random tokens and answers searches on them. An upload passes
 * through JSON, is sorted by name and gives back a receipt with its token; a search then needs
 * that token to reach the rows. Uploads and searches raise shared counters, which callers can
 * raise too through `count`. One switch makes uploads hang, lose their token or report a wrong row
 * count.
 */
import { randomUUID } from 'expo-crypto';
import type { Switches } from '../switches';
import type { Row, Search, Stamp } from './protocol';

/**
 * NFD splits an accented letter into its base and its marks, which are then dropped: " Éva "
 * becomes "eva".
 */
const folded = (text: string) => text.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase().trim();

function passes(row: Row, filter: string): boolean {
  if (filter === 'favorites') return row.favorite;
  if (filter === 'follow-up') return row.hasFollowUp === true;
  // A group filter carries the id behind a prefix, so "group:7" passes rows whose `groupIds`
  // contain "7". An unknown filter passes no row.
  return filter === 'all' || (row.groupIds ?? []).some((id) => filter === `group:${id}`);
}

export type RowStore = ReturnType<typeof createRowStore>;

/** The rows that one simulated list holds by their tokens, and the count of all it has done. */
export function createRowStore(switches: Pick<Switches, 'contactsViewFault'>) {
  const uploads = new Map<string, Row[]>();
  const counters = {
    rowUploadCalls: 0,
    rowUploads: 0,
    snapshotSetters: 0,
    snapshotDecodes: 0,
    decodedRows: 0,
    rowUtf8Bytes: 0,
    sortJobs: 0,
    filterJobs: 0,
    contactSubmissions: 0,
    contactCommits: 0,
    contactBinds: 0,
    staleDrops: 0,
    activationOrdinal: 0,
    queryGeneration: 0,
    workGeneration: 0,
    lifetimeGeneration: 1,
    controlsSetters: 0,
    controlsDecodes: 0,
    managementUpdates: 0,
  };
  const count = (...names: (keyof typeof counters)[]) => {
    for (const name of names) counters[name] += 1;
  };

  return {
    count,
    // A copy, so a caller can keep one reading and compare it with a later one.
    counters: () => ({ ...counters, retainedUploadRows: [...uploads.values()].flat().length }),
    holds: (token: string) => uploads.has(token),

    async uploadRows({ rows, ...stamp }: Stamp & { rows: readonly Row[] }) {
      count('rowUploadCalls');
      const fault = switches.contactsViewFault;
      // This promise never settles. The call has been counted by now, but no upload, token or
      // receipt follows.
      if (fault === 'hang-upload') await new Promise(() => {});
      // As over a real bridge, only data arrives.
      const sent = JSON.stringify(rows);
      const decoded: Row[] = JSON.parse(sent);
      const { compare } = new Intl.Collator();
      decoded.sort((one, other) => compare(one.name, other.name));
      count('rowUploads', 'snapshotDecodes', 'sortJobs');
      counters.decodedRows += decoded.length;
      counters.rowUtf8Bytes += new TextEncoder().encode(sent).length;
      const token = randomUUID();
      if (fault !== 'lose-token') uploads.set(token, decoded);
      // With three rows the spoiled receipt says four, while the stored rows stay complete.
      const rowCount = decoded.length + (fault === 'spoil-receipt' ? 1 : 0);
      return { ...stamp, transportVersion: 1, token, rowCount };
    },

    releaseRows: async (token: string) => void uploads.delete(token),

    find(token: string | undefined, { query, filter }: Search): Row[] {
      // An unknown or released token finds nothing and leaves the counters as they were.
      const rows = uploads.get(token ?? '');
      if (!rows) return [];
      count('filterJobs', 'workGeneration', 'contactSubmissions');
      const wanted = folded(query);
      return rows.filter((row) => passes(row, filter) && folded(row.searchText).includes(wanted));
    },
  };
}
