/** Pages of one epoch build on each other. A cursor without a dot has the empty epoch. */
export function syncCursorEpoch(cursor: string | undefined): string | undefined {
  return cursor ? cursor.slice(0, Math.max(cursor.lastIndexOf('.'), 0)) : undefined;
}

/** The cursor as it was at an earlier sequence number. */
export function earlierSyncCursor(cursor: string, sequence: number): string {
  return cursor.replace(/\d+$/, String(sequence));
}

export function syncCursorSequence(cursor: string | undefined): number {
  const sequence = Number(cursor?.slice(cursor.lastIndexOf('.') + 1));
  return Number.isSafeInteger(sequence) ? sequence : 0;
}
