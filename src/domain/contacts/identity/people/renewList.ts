import { compare } from '../records/idLists';

/**
 * Replaces what a list, which is in the order of its keys, holds under the stale keys by the fresh
 * items. All others are copied without a look at them.
 */
export function renewList<T>(
  list: T[],
  keyOf: (item: T) => string,
  stale: readonly string[],
  fresh: readonly T[],
): T[] {
  if (stale.length + fresh.length === 0) return list;
  const ordered = [...fresh].sort((a, b) => compare(keyOf(a), keyOf(b)));
  if (list.length === 0) return ordered;

  const replacements = new Map(stale.map((key): [string, T[]] => [key, []]));
  for (const item of ordered) {
    const items = replacements.get(keyOf(item));
    if (items) items.push(item);
    else replacements.set(keyOf(item), [item]);
  }
  const renewed: T[] = [];
  let from = 0;
  const copyUntil = (end: number) => {
    for (; from < end; from += 1) renewed.push(list[from] as T);
  };
  for (const [key, items] of [...replacements].sort(([a], [b]) => compare(a, b))) {
    copyUntil(firstPlace(list, (item) => keyOf(item) >= key));
    from = firstPlace(list, (item) => keyOf(item) > key);
    renewed.push(...items);
  }
  copyUntil(list.length);
  return renewed;
}

/** The place of the first item that passes a test which all items after it pass too. */
function firstPlace<T>(list: readonly T[], passes: (item: T) => boolean): number {
  let low = 0;
  let high = list.length;
  while (low < high) {
    const middle = (low + high) >> 1;
    if (passes(list[middle] as T)) high = middle;
    else low = middle + 1;
  }
  return low;
}
