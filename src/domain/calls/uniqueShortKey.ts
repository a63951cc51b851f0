/** A key made of a label, for a new brief item or contact group, that none of the others has. */
export function uniqueShortKey(label: string, taken: Iterable<string>): string {
  const base =
    label
      .toLowerCase()
      .replace(/[^a-z0-9]+/g, '-')
      .replace(/^-|-$/g, '')
      .slice(0, 32) || 'item';
  const others = new Set(taken);
  let key = base;
  for (let count = 2; others.has(key); count += 1) key = `${base}-${count}`;
  return key;
}
