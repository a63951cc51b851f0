import { isPlainObject } from '../../../base/plainObject';

type Fields = Readonly<Record<string, unknown>>;

/**
 * What to write when a stored document changes: the new value, with the fields kept that a later
 * version of the app stored and this one doesn't know. `raw` is the stored value, `decoded` what
 * this version read of it. A source or connection that ends loses such fields with its data.
 */
export function preserveContactSourceFields(
  raw: unknown,
  decoded: unknown,
  next: unknown,
): unknown {
  if (Array.isArray(next)) {
    return Array.isArray(raw) && Array.isArray(decoded) ? preserveItems(raw, decoded, next) : next;
  }
  if (!isPlainObject(raw) || !isPlainObject(decoded) || !isPlainObject(next)) return next;
  return ends(decoded, next) ? next : preserveFields(raw, decoded, next);
}

function preserveItems(raw: unknown[], decoded: unknown[], next: unknown[]): unknown[] {
  const isUnchanged = (item: unknown, place: number) => item === decoded[place];
  // Without a change there is nothing to look up among what may be thousands of records.
  if (next.every(isUnchanged)) return raw.slice(0, next.length);
  const places = new Map(decoded.map((item, place) => [itemKey(item), place]));
  return next.map((item, place) => {
    if (isUnchanged(item, place)) return raw[place];
    const key = itemKey(item);
    const known = key === undefined ? undefined : places.get(key);
    return known === undefined
      ? item
      : preserveContactSourceFields(raw[known], decoded[known], item);
  });
}

/** What tells the records of one list apart. */
function itemKey(item: unknown): string | undefined {
  if (!isPlainObject(item)) return undefined;
  const name = ['id', 'aliasId', 'commandId', 'sourceId'].find(
    (field) => typeof item[field] === 'string',
  );
  if (name !== undefined) return `${name}:${String(item[name])}`;
  return typeof item.number === 'string' ? JSON.stringify([item.number, item.label]) : undefined;
}

function ends(before: Fields, after: Fields): boolean {
  return (
    (before.availability === 'active' && after.availability !== 'active') ||
    (after.status === 'revoking' && before.status !== 'revoking') ||
    (after.status === 'revoked' && before.status !== 'revoked')
  );
}

function preserveFields(raw: Fields, decoded: Fields, next: Fields): Fields {
  const value: Record<string, unknown> = { ...raw };
  for (const name of Object.keys(decoded)) if (next[name] === undefined) delete value[name];
  for (const [name, field] of Object.entries(next)) {
    if (field === undefined) continue;
    value[name] = preserveContactSourceFields(raw[name], decoded[name], field);
  }
  return value;
}
