/*
 * Turns an offered publication into the rows snapshot to show, or hands back the shown one. Inputs
 * are compared by identity first. Only if one differs are rows built and matched by id with the
 * shown ones, so unchanged rows, and an unchanged list, keep their identity and callers can test
 * for change with `===`.
 */
import { contactDirectorySnapshot } from '../rows/directoryDerivations';
import { isSameRow, type DirectoryRow } from '../rows/directoryRow';
import {
  DIRECTORY_PROTOCOL_VERSION,
  isDisplayReady,
  type DirectoryPublication,
  type DirectorySnapshot,
} from './directoryRecords';

export const noRows: DirectorySnapshot = {
  protocolVersion: DIRECTORY_PROTOCOL_VERSION,
  scope: '',
  activationEpoch: '',
  acceptedSequence: 0,
  rows: [],
};

/** The snapshot to show: the present one unless a row has changed, and in it every row that hasn't. */
export function nextRows(
  shown: DirectorySnapshot,
  last: DirectoryPublication | null,
  offered: DirectoryPublication,
): DirectorySnapshot {
  const { scope, epoch } = offered.activation;
  const isSameActivation = scope === shown.scope && epoch === shown.activationEpoch;
  if (isSameActivation && last && giveSameRows(last, offered)) return shown;

  const build = offered.directoryDerivations?.snapshot ?? contactDirectorySnapshot;
  const contacts = isDisplayReady(offered) ? offered.contacts : [];
  const built = build(scope, contacts, offered.favorites.ids, offered.summaries).rows;
  const rows = isSameActivation ? keepEqualRows(shown.rows, built) : built;
  if (rows === shown.rows) return shown;
  // Counting goes on across activations: `noRows` holds 0, the first snapshot gets 1, and a new
  // epoch doesn't start again.
  const acceptedSequence = shown.acceptedSequence + 1;
  return { ...noRows, scope, activationEpoch: epoch, acceptedSequence, rows };
}

function giveSameRows(a: DirectoryPublication, b: DirectoryPublication): boolean {
  return (
    a.contacts === b.contacts &&
    a.summaries === b.summaries &&
    a.directoryDerivations === b.directoryDerivations &&
    a.favorites.ids === b.favorites.ids &&
    isDisplayReady(a) === isDisplayReady(b)
  );
}

function keepEqualRows(shown: readonly DirectoryRow[], built: readonly DirectoryRow[]) {
  let byId: Map<string, DirectoryRow> | undefined;
  let isSame = shown.length === built.length;
  const rows = built.map((row, place) => {
    let old = shown[place];
    if (old === row) return row;
    // Going from [c1, c2] to [c3, c1, c2], no row is at its old place, so the map is built once
    // and finds c1 and c2.
    if (old?.id !== row.id) old = (byId ??= new Map(shown.map((one) => [one.id, one]))).get(row.id);
    const kept = old && isSameRow(old, row) ? old : row;
    // A kept row that has moved still counts as a change: two swapped rows are both reused, but
    // the list is new.
    isSame &&= kept === shown[place];
    return kept;
  });
  return isSame ? shown : rows;
}
