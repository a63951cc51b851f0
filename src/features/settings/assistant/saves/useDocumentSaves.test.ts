/*
 * Tests the save queue of useDocumentSaves with a held service, whose saves finish or fail when
 * the test says so. That makes it possible to look at what was sent while other changes still
 * wait.
 */
import { heldSaves, settled } from '@/features/settings-kit/saves.fixture';
import { renderHook } from '@/state/renderHook.fixture';
import { useDocumentSaves } from './useDocumentSaves';

// The arrow function reads mockScope when the hook asks for it, so each rerender sees the current
// scope.
jest.mock('@/workspace', () => ({ useSettingSaveScope: () => mockScope }));

let mockScope: { takesSaves(): boolean };

function showAnotherAccount() {
  // A scope takes saves only while it is the current one, so replacing it closes the old one.
  const scope = { takesSaves: () => mockScope === scope };
  mockScope = scope;
}

function setUp() {
  showAnotherAccount();
  const service = heldSaves<string[]>();
  let stored = ['stored'];
  const hook = renderHook(() => useDocumentSaves(stored, service.save));
  return {
    service,
    // Turns both outcomes into text, so a refused save can be compared and leaves no unhandled
    // rejection.
    add: (word: string) => hook.current((list) => [...list, word]).then(() => 'saved', String),
    store(next = stored) {
      stored = next;
      hook.rerender(undefined);
      return settled();
    },
  };
}

test('a change builds on the last saved one until a newer document is stored', async () => {
  const { service, add, store } = setUp();
  const outcomes = ['a', 'refused', 'b'].map(add);
  await settled();
  await service.succeed();
  await service.fail(new Error('No'));
  await service.succeed();
  await store(['theirs']);
  void add('c');
  await settled();
  expect(await Promise.all(outcomes)).toEqual(['saved', 'Error: No', 'saved']);
  // The refused word is missing from the third document, and the fourth starts from 'theirs'
  // because the stored document was replaced.
  expect(service.sent.slice(2)).toEqual([
    ['stored', 'a', 'b'],
    ['theirs', 'c'],
  ]);
});

test('nothing of one account reaches the next, even when both hold the default', async () => {
  const { service, add, store } = setUp();
  const [, waiting] = ['a', 'b'].map(add);
  await settled();
  // The account changes while 'a' is being saved and 'b' waits. The stored array stays the very
  // same object, so comparing documents could not tell the accounts apart; 'c' must still start
  // without 'a'.
  showAnotherAccount();
  await store();
  await service.succeed();
  void add('c');
  await settled();
  expect(await waiting).toMatch('account changed');
  expect(service.sent).toEqual([
    ['stored', 'a'],
    ['stored', 'c'],
  ]);
});
