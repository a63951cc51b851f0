/** How far a conversation is read: all before `through`, and at that instant the ones listed. */
export interface ReadMarker {
  readonly through: number;
  readonly idsAtThrough: readonly string[];
}

/** The marker that covers more of a conversation. It never moves back. */
export function laterReadMarker<Marker extends ReadMarker>(
  current: Marker | undefined,
  candidate: Marker,
): Marker {
  if (!current || candidate.through > current.through) return candidate;
  if (candidate.through < current.through) return current;
  const known = new Set(current.idsAtThrough);
  const added = candidate.idsAtThrough.filter((id) => !known.has(id));
  return added.length === 0
    ? current
    : { ...candidate, idsAtThrough: [...new Set([...known, ...added])] };
}
