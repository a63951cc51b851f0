/** Orders texts by their code units: the one order of ids, the same on every device. */
export function compare(a: string, b: string): number {
  if (a < b) return -1;
  return a > b ? 1 : 0;
}

/** The distinct ids in order. */
export function sorted(ids: Iterable<string>): string[] {
  return [...new Set(ids)].sort(compare);
}

/** The key of two ids, whichever comes first. */
export function pairKey(a: string, b: string): string {
  return JSON.stringify(sorted([a, b]));
}

export function sameSet(a: readonly string[], b: readonly string[]): boolean {
  const left = new Set(a);
  const right = new Set(b);
  return left.size === right.size && [...left].every((id) => right.has(id));
}
