/*
 * Tests the upload hook against a file picker that stays open until the test answers it. picking
 * starts a choice, after which each test changes props or answers the picker, then compares the
 * busy state with what was sent or reported. Both go through an async act, so that promises and
 * effects settle before the expectations.
 */
import { pickFile, type PickedFile } from '@/platform/files';
import { act, renderHook } from '@/state/renderHook.fixture';
import { usePortDocumentUpload } from './usePortDocumentUpload';

// Only the picker is replaced; the checks of name, size and type in portDocuments run as they are.
jest.mock('@/platform/files', () => ({ pickFile: jest.fn() }));
Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });

/**
 * Has no type, so the extension is taken from the name.
 */
const signed = { name: 'signed.pdf', size: 9, readBase64: async () => 'JVBERi0=' };
const scope = { ownerAccountId: 'maya', workspaceIdentity: 'personal', orderId: 'port-1' };

/** The picker is open. */
function picking() {
  let answer: (file: PickedFile | null) => void;
  const picked = new Promise<PickedFile | null>((resolve) => (answer = resolve));
  jest.mocked(pickFile).mockClear().mockReturnValue(picked);
  const send = jest.fn(async () => {});
  const setError = jest.fn();
  const props = { scope, busy: false, connected: true, isAuthorized: () => true, send, setError };
  const hook = renderHook(usePortDocumentUpload, { props });
  act(() => void hook.current.upload('loa'));
  return {
    hook,
    send,
    setError,
    // Builds on the first props, not on the latest, so change({}) brings back the connection and
    // the scope.
    change: (changes: Partial<typeof props>) =>
      act(async () => hook.rerender({ ...props, ...changes })),
    pick: (file: PickedFile | null) => act(async () => answer(file)),
  };
}

test('a document picked without a connection waits, and is sent once', async () => {
  const { hook, send, change, pick } = picking();
  // Ignored, because the first choice is still open; pickFile is called once in all.
  await hook.current.upload('invoice');
  await change({ connected: false });
  await pick(signed);
  expect([hook.current.busy, send.mock.calls]).toEqual([true, []]);

  // Drawn twice, to show that the second drawing doesn't send again.
  await change({});
  await change({});
  const document = { kind: 'loa', filename: 'Zandle-transfer-document.pdf', file: 'JVBERi0=' };
  expect([hook.current.busy, send.mock.calls]).toEqual([false, [['port-1', document]]]);
  expect(pickFile).toHaveBeenCalledTimes(1);
});

test.each(Object.keys(scope))('a pick is dropped when the %s changes meanwhile', async (field) => {
  const { hook, send, change, pick } = picking();
  await change({ scope: { ...scope, [field]: 'another' } });
  await pick(signed);
  // Going back to the first scope doesn't revive the dropped choice.
  await change({});
  expect([hook.current.busy, send.mock.calls]).toEqual([false, []]);
});

test('picking nothing ends the choice without a message', async () => {
  const { hook, setError, pick } = picking();
  await pick(null);
  expect([hook.current.busy, setError.mock.calls]).toEqual([false, [[null]]]);
});
