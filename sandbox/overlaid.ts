import { isPlainObject } from '@/domain/base/plainObject';

/**
 * What the service says, as a newer one might say it: with these fields laid over it, and over each
 * entry of a list. Fields of a part that it lacks add nothing.
 */
export function overlaid(said: unknown, fields: unknown): unknown {
  if (!isPlainObject(fields)) return fields;
  if (Array.isArray(said)) return said.map((entry) => overlaid(entry, fields));
  if (!isPlainObject(said)) return said;
  const changed = Object.entries(fields).map(([name, field]) => [
    name,
    overlaid(said[name], field),
  ]);
  return { ...said, ...Object.fromEntries(changed) };
}
