import { act, renderHook } from '@testing-library/react-native';
import { createStore, useStore } from '@/state';
import { useReplacedText } from './useReplacedText';

/** A reply field whose owner types on before the phone has emptied it. */
function replyField(written: string) {
  const draft = createStore({ text: written });
  const field = { current: null };
  const read = () => draft.get().text;
  const { result } = renderHook(() =>
    useReplacedText(field, useStore(draft).text, read, (text) => draft.set({ text })),
  );
  return { draft, result };
}

test('keys typed while the phone is busy with a send are a text of their own', async () => {
  const { draft, result } = replyField('See you');
  act(() => draft.set({ text: '' }));
  await act(async () => {
    result.current.onChangeText('See youB');
    result.current.onChangeText('See youBr');
    result.current.onChangeText('See youBri');
  });
  expect(draft.get().text).toBe('Bri');
});

test('also when the send itself is still to be drawn', async () => {
  const { draft, result } = replyField('See you');
  await act(async () => {
    draft.set({ text: '' });
    result.current.onChangeText('See youB');
  });
  expect(draft.get().text).toBe('B');
});
