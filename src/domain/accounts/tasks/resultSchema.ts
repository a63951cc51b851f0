// Only a service runs this, never the app.

import { isPlainObject } from '../../base/plainObject';
import { cutText } from '../../base/texts';

// The small subset of JSON Schema in which a task's creator describes the result they want.

export type ResultSchema = {
  type?: string | string[];
  description?: string;
  title?: string;
  enum?: unknown[];
  additionalProperties?: boolean;
  properties?: Record<string, ResultSchema>;
  required?: string[];
  items?: ResultSchema;
} & Partial<Record<(typeof numericKeywords)[number], number>>;

/**
 * A schema node before its check, when a keyword may still hold anything.
 */
type Node = Readonly<Record<string, unknown>>;

/**
 * Typed as unknown so that `includes` takes a value of any type without a cast.
 */
const typeNames: unknown[] = ['object', 'array', 'string', 'number', 'integer', 'boolean', 'null'];
const numericKeywords = [
  'minimum',
  'maximum',
  'minLength',
  'maxLength',
  'minItems',
  'maxItems',
] as const;

const isText = (value: unknown) => typeof value === 'string';

/**
 * An empty list is refused, because no value could ever match it.
 */
export function supportedType(type: unknown): boolean {
  const names = Array.isArray(type) ? type : [type];
  return names.length > 0 && names.every((name) => typeNames.includes(name));
}

/** Each keyword that has a form: what it accepts, and what follows the node's path otherwise. */
const keywordRules: [keyword: string, accepts: (value: unknown) => boolean, complaint: string][] = [
  ['type', supportedType, ' uses an unsupported type'],
  ['description', isText, ' has a description that is not text'],
  ['title', isText, ' has a title that is not text'],
  [
    'enum',
    (value) => Array.isArray(value) && value.length <= 50,
    ' has an enum that is not a list of at most 50 values',
  ],
  [
    'additionalProperties',
    (value) => typeof value === 'boolean',
    ' has an additionalProperties that is not true or false',
  ],
  ...numericKeywords.map((keyword): (typeof keywordRules)[number] => [
    keyword,
    Number.isFinite,
    ` has a non-numeric ${keyword}`,
  ]),
  ['properties', isPlainObject, '.properties is not an object'],
  [
    'required',
    (value) => Array.isArray(value) && value.every(isText),
    '.required is not a list of names',
  ],
];

/**
 * The length is checked before the structure, which bounds the walk that follows. The root's type
 * must be the plain string: ["object"] passes as a supported type, but is refused at the top
 * level.
 */
export function resultSchemaRefusal(schema: unknown): string | undefined {
  const json = jsonOf(schema);
  if (json === undefined) return 'The result schema must be JSON.';
  if (json.length > 16_000) return 'The result schema must be at most 16000 characters of JSON.';
  const broken = structureRefusal(schema, '$', 1);
  if (broken) return `The result schema ${broken}.`;
  if (!isPlainObject(schema) || schema.type !== 'object')
    return 'The result schema must have "type": "object" at the top level.';
  return countProperties(schema) > 100
    ? 'The result schema may describe at most 100 properties.'
    : undefined;
}

/**
 * JSON.stringify throws on a cycle or a BigInt and gives undefined for undefined or a function.
 * Both ends mean "not JSON" to the caller.
 */
function jsonOf(value: unknown): string | undefined {
  try {
    return JSON.stringify(value);
  } catch {
    return undefined;
  }
}

/**
 * Refuses in the order of form, depth, own keywords, then children. The node's own check must
 * precede childrenOf, which reads `properties` as an object. Of several broken children, the first
 * in order is reported.
 */
export function structureRefusal(node: unknown, path: string, level: number): string | undefined {
  if (!isPlainObject(node)) return `${path} is not a schema object`;
  if (level > 6) return `${path} nests deeper than 6 levels`;
  const own = shapeRefusal(node);
  if (own) return path + own;
  return childrenOf(node)
    .map(([step, child]) => structureRefusal(child, path + step, level + 1))
    .find(Boolean);
}

/**
 * An unknown keyword is reported before a badly formed one. `items` has no rule in the table,
 * because structureRefusal checks it as a node of its own.
 */
export function shapeRefusal(node: Node): string | undefined {
  const isKnown = (key: string) =>
    key === 'items' || keywordRules.some(([keyword]) => keyword === key);
  const unknown = Object.keys(node).find((key) => !isKnown(key));
  if (unknown !== undefined) return ` uses the unsupported keyword "${unknown}"`;
  // A keyword set to undefined counts as absent. Among several broken ones, the order of the table
  // decides which complaint is given.
  return keywordRules.find(
    ([keyword, accepts]) => node[keyword] !== undefined && !accepts(node[keyword]),
  )?.[2];
}

/**
 * Pairs each child with the step it adds to the path, properties ahead of `items`. Both the
 * structure check and the count walk the schema through here, so a new keyword that holds schemas
 * would have to be added here to be seen by them.
 */
function childrenOf(node: unknown): (readonly [step: string, child: unknown])[] {
  if (!isPlainObject(node)) return [];
  const members = Object.entries(node.properties ?? {}).map(
    ([name, child]) => [`.properties.${name}`, child] as const,
  );
  return node.items === undefined ? members : [...members, ['.items', node.items]];
}

/**
 * Counts every node below this one, the `items` nodes included, and not the node itself. An object
 * with one list property whose `items` is a bare string node counts 2.
 */
export function countProperties(node: unknown): number {
  return childrenOf(node).reduce((count, [, child]) => count + 1 + countProperties(child), 0);
}

/** The top-level fields as lines for the assistant to read. */
export function resultSchemaFields({ properties = {}, required = [] }: ResultSchema): string[] {
  // Fields past the thirtieth are left out without a note, and nested fields are not listed at
  // all.
  return Object.entries(properties)
    .slice(0, 30)
    .map(
      ([name, { description }]) =>
        `${name}${required.includes(name) ? ' (required)' : ''}${description ? `: ${cutText(description, 200)}` : ''}`,
    );
}
