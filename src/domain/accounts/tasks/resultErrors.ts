// Only a service runs this, never the app.

import { isPlainObject } from '../../base/plainObject';
import type { ResultSchema } from './resultSchema';

/** What is wrong with a result by an accepted schema: at most twenty lines, none when it conforms. */
export function resultSchemaErrors(schema: ResultSchema, value: unknown): string[] {
  // The walk starts at "$", the root of the result. The cut comes after the whole value has been
  // walked, so it bounds the list that is returned and not the work.
  return resultErrors(schema, value, '$').slice(0, 20);
}

export function resultErrors(node: ResultSchema, value: unknown, path: string): string[] {
  // A wrong type ends the check of this node, since its range and members would mean nothing.
  // Without a type any value goes on, and with a list of types one match is enough.
  if (node.type !== undefined && ![node.type].flat().some((type) => isOfType(value, type))) {
    return [`${path} has the wrong type`];
  }
  const { items } = node;
  // Values are compared as JSON text, so lists and objects match by content, though the order of
  // their keys counts.
  const isAllowed =
    node.enum?.some((allowed) => JSON.stringify(allowed) === JSON.stringify(value)) ?? true;
  return [
    ...[rangeError(node, value), !isAllowed && 'is not one of its allowed values'].flatMap(
      (error) => (error ? `${path} ${error}` : []),
    ),
    ...(isPlainObject(value) ? objectErrors(node, value, path) : []),
    ...(Array.isArray(value) && items
      ? value.flatMap((item, index) => resultErrors(items, item, `${path}[${index}]`))
      : []),
  ];
}

function isOfType(value: unknown, type: string): boolean {
  if (type === 'integer') return Number.isInteger(value);
  // For typeof both null and a list are "object", so they are told apart first.
  return type === (value === null ? 'null' : Array.isArray(value) ? 'array' : typeof value);
}

function rangeError(node: ResultSchema, value: unknown): string | false {
  // Both bounds are inclusive, and an absent keyword takes the infinite default: with only a
  // minimum of 1, 0.5 is outside and 1 is not.
  const outside = (size: number, least = -Infinity, most = Infinity) => size < least || size > most;
  if (typeof value === 'number')
    return outside(value, node.minimum, node.maximum) && 'is outside its allowed range';
  if (typeof value === 'string')
    return (
      outside(value.length, node.minLength, node.maxLength) &&
      'has a length outside its allowed range'
    );
  return (
    Array.isArray(value) &&
    outside(value.length, node.minItems, node.maxItems) &&
    'has a number of items outside its allowed range'
  );
}

/** Members may be called "constructor" or "toString", so only own properties count. */
export function objectErrors(
  { required = [], properties = {}, additionalProperties }: ResultSchema,
  value: object,
  path: string,
): string[] {
  const missing = required.filter((name) => !Object.hasOwn(value, name));
  // Missing names come first, in the order of `required`, then the complaints about members in the
  // value's own order.
  return [
    ...missing.map((name) => `${path}.${name} is required`),
    ...Object.entries(value).flatMap(([name, member]) => {
      if (Object.hasOwn(properties, name))
        return resultErrors(properties[name]!, member, `${path}.${name}`);
      // Only an explicit false closes the object. Otherwise a member that the schema does not name
      // passes unchecked.
      return additionalProperties === false ? `${path}.${name} is not allowed` : [];
    }),
  ];
}
