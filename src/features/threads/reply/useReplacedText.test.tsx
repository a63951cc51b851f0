/*
 * Tests `useReplacedText` together with a draft store, in the order a busy phone causes: the app
 * changes the draft, and the field then reports keys typed behind the old text. `replyField` plays
 * the screen, with the store as the draft and a stub as the input, and the tests compare what ends
 * up in the store.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { TextInput } from 'react-native';
import { createStore, useStore } from '@/state';
import { useReplacedText } from './useReplacedText';

/** A reply field whose owner types on before the phone has emptied it. */
function replyField(written: string, focused = true, isByOwner?: () => boolean) {
  const draft = createStore({ text: written });
  // The stub's `clear` does nothing, so reports come only from the tests. `isFocused` decides
  // whether returning words count as having come unasked.
  const input = { clear() {}, isFocused: () => focused } as TextInput;
  const field = { current: input };
  const read = () => draft.get().text;
  const { result } = renderHook(() =>
    useReplacedText(field, useStore(draft).text, read, (text) => draft.set({ text }), isByOwner),
  );
  return { draft, result };
}

test('keys typed while the phone is busy with a send are a text of their own', async () => {
  const { draft, result } = replyField('See you');
  act(() => draft.set({ text: '' }));
  // The three keys come without a drawing in between. Each report still begins with "See you", so
  // each is measured against the text reported before it: "B", then "Br", then "Bri".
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
    // Here no drawing has told the hook of the empty draft. It learns of it from `read` as the key
    // is reported.
    draft.set({ text: '' });
    result.current.onChangeText('See youB');
  });
  expect(draft.get().text).toBe('B');
});

test('what is typed behind words that the owner has taken up goes on with them', async () => {
  const { draft, result } = replyField('', true, () => true);
  act(() => draft.set({ text: 'See you' }));
  await act(async () => result.current.onChangeText('See yous'));
  expect(draft.get().text).toBe('See yous');
});

// A letter behind words that came back unasked starts a new line, a punctuation mark goes on with
// them. Without focus before, nobody was typing into the empty field, so even a letter goes on.
test.each([
  ['See youB', true, 'See you\nB'],
  ['See you!', true, 'See you!'],
  ['See yous', false, 'See yous'],
])('"%s", typed as words come back, focused before: %s', async (typed, focused, text) => {
  const { draft, result } = replyField('', focused);
  act(() => draft.set({ text: 'See you' }));
  await act(async () => result.current.onChangeText(typed));
  expect([draft.get().text, result.current.value]).toEqual([text, text]);
  // The field reports the next key before it has taken the line break.
  await act(async () => result.current.onChangeText(`${typed}r`));
  expect(draft.get().text).toBe(`${text}r`);
});
