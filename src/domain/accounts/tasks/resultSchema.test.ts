/*
 * Pins the exact wording of schema refusals, and the order in which a result's errors are told.
 * The schema cases sit on both sides of the depth and property limits, so moving a limit by one
 * breaks a row. One booking schema then serves both the error list and the lines that describe its
 * fields.
 */
import { resultSchemaErrors } from './resultErrors';
import { type ResultSchema, resultSchemaFields, resultSchemaRefusal } from './resultSchema';

/**
 * The root is level 1 and each `items` adds one, so nested(6) just fits.
 */
const nested = (levels: number): object =>
  levels === 1 ? { type: 'object' } : { type: 'object', items: nested(levels - 1) };
/**
 * An `items` inside a member counts as a property too: 50 members make 100, and 51 make 102.
 */
const withMembers = (count: number, node: object) => ({
  type: 'object',
  properties: Object.fromEntries(Array.from({ length: count }, (_, index) => [`x${index}`, node])),
});

test.each([
  [nested(6), undefined],
  [nested(7), '$.items.items.items.items.items.items nests deeper than 6 levels'],
  [{ type: ['object'] }, 'must have "type": "object" at the top level'],
  [withMembers(1, { format: 'date' }), '$.properties.x0 uses the unsupported keyword "format"'],
  [{ title: null }, '$ has a title that is not text'],
  [{ required: [1] }, '$.required is not a list of names'],
  [withMembers(50, { items: {} }), undefined],
  [withMembers(51, { items: {} }), 'may describe at most 100 properties'],
  [{ title: 'x'.repeat(16_000) }, 'must be at most 16000 characters of JSON'],
])('schema %#', (schema, refusal) => {
  expect(resultSchemaRefusal(schema)).toBe(refusal && `The result schema ${refusal}.`);
});

const booking: ResultSchema = {
  type: 'object',
  required: ['guests', 'constructor'],
  additionalProperties: false,
  properties: {
    guests: { type: 'integer', minimum: 1, description: 'How many' },
    dishes: { maxItems: 1, items: { type: 'string', enum: ['soup'] } },
  },
};

// The 0.5 also lies below the minimum of 1, but the wrong type hides that. The names "constructor"
// and "toString" show that inherited members count neither as present nor as described.
test('a result is told all that is wrong with it, in order', () => {
  expect(
    resultSchemaErrors(booking, { guests: 0.5, dishes: ['soup', 'cake'], toString: 1 }),
  ).toEqual([
    '$.constructor is required',
    '$.guests has the wrong type',
    '$.dishes has a number of items outside its allowed range',
    '$.dishes[1] is not one of its allowed values',
    '$.toString is not allowed',
  ]);
  expect(resultSchemaFields(booking)).toEqual(['guests (required): How many', 'dishes']);
});
