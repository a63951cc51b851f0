/*
 * Checks which unknown fields outlive a write. Fields named 'new' are in the raw value but not in
 * the decoded one, which is what marks them as unknown.
 */
import { preserveContactSourceFields } from './preserveContactSourceFields';

const label = { number: '1', label: 'Home' };

test('unknown fields stay where they were, at every depth', () => {
  const raw = {
    new: 1,
    items: [
      { id: 'a', new: 2, data: { new: 3, name: 'Ann' } },
      { aliasId: 'b', new: 4, old: 5 },
      { ...label, new: 6 },
    ],
    gone: true,
    same: [1],
  };
  const decoded = {
    items: [{ id: 'a', data: { name: 'Ann' } }, { aliasId: 'b', old: 5 }, label],
    gone: true,
    same: [1],
  };
  // The items are reordered copies, so they have to be matched by key rather than by place or
  // object identity.
  const next = {
    items: [{ ...label }, { id: 'c' }, { aliasId: 'b' }, { id: 'a', data: { name: 'Anna' } }],
    gone: undefined,
    same: [1],
    added: 7,
  };
  const written = preserveContactSourceFields(raw, decoded, next);
  // Comparing the text also checks the order of fields, which toEqual ignores. The known fields
  // 'gone' and 'old' disappear.
  expect(JSON.stringify(written)).toBe(
    JSON.stringify({
      new: 1,
      items: [
        { ...label, new: 6 },
        { id: 'c' },
        { aliasId: 'b', new: 4 },
        { id: 'a', new: 2, data: { new: 3, name: 'Anna' } },
      ],
      same: [1],
      added: 7,
    }),
  );
});

// Unknown fields are lost on the step that ends a record, and kept when it had already ended or
// becomes active again.
test.each([
  [{ availability: 'active' }, { availability: 'unavailable' }, false],
  [{ availability: 'unavailable' }, { availability: 'deleted' }, true],
  [{ status: 'active' }, { status: 'revoking' }, false],
  [{ status: 'revoking' }, { status: 'revoked' }, false],
  [{ status: 'revoked' }, { status: 'active' }, true],
])('from %j to %j', (before, after, isKept) => {
  const written = preserveContactSourceFields({ ...before, new: 1 }, before, after);
  expect(written).toEqual(isKept ? { ...after, new: 1 } : after);
});
