/*
 * Checks when `CodeField` asks for the keyboard as it is locked and unlocked. The native focus and
 * blur commands are replaced by entries in a log, while the library's own focus state keeps
 * running. The steps build on one another: each rerender changes the field left by the one before,
 * so their order matters.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { ThemeProvider } from '@/ui';
import { CodeField } from './CodeField';

// The library's own field runs, over a phone that only notes what it is told.
jest.unmock('react-native/Libraries/Components/TextInput/TextInput');
const library = 'react-native/Libraries/Components/TextInput';
const { Commands, default: PhoneField } = jest.requireActual(
  `${library}/AndroidTextInputNativeComponent`,
);
const { focusTextInput, blurTextInput } = jest.requireActual(`${library}/TextInputState`).default;

jest.useFakeTimers();

test('a code field that is unlocked has its keyboard again for a new code or missing digits', () => {
  const told: string[] = [];
  Commands.focus = () => told.push('focus');
  Commands.blur = () => told.push('blur');

  const unused = () => {};
  const field = (value: string, editable: boolean, sent = 1) => (
    <CodeField
      {...{ sent, value, editable, length: 6, shake: 0, invalid: false }}
      {...{ onChange: unused, onComplete: unused, onSubmit: unused }}
    />
  );
  render(field('', false), { wrapper: ThemeProvider });
  const { instance } = screen.UNSAFE_getByType(PhoneField);
  // Routes both calls through the library's focus state, so `isFocused` gives the answer the field
  // relies on.
  instance.focus = () => focusTextInput(instance);
  instance.blur = () => blurTextInput(instance);
  // Timers run first because focusing waits for a later frame. `splice(0)` then empties the log,
  // so each expectation sees just its own step.
  function toldFor(...code: Parameters<typeof field>): string[] {
    screen.rerender(field(...code));
    act(() => jest.runAllTimers());
    return told.splice(0);
  }

  expect(toldFor('', true)).toEqual(['focus']);
  fireEvent(screen.getByLabelText('One-time code'), 'focus');

  // The phone closes the keyboard of a locked field by itself, and the library doesn't hear of it.
  expect(toldFor('123456', false)).toEqual([]);
  // The library still counts the field as focused, so a blur has to come before the focus.
  expect(toldFor('', true)).toEqual(['blur', 'focus']);

  expect(toldFor('123456', false)).toEqual([]);
  // The same code was sent and no digit is missing, so nothing is asked.
  expect(toldFor('123456', true)).toEqual([]);

  fireEvent(screen.getByLabelText('One-time code'), 'blur');
  expect(toldFor('', false)).toEqual([]);
  // Digits are missing, but the field was blurred and the occasion isn't new.
  expect(toldFor('', true)).toEqual([]);

  expect(toldFor('', false, 2)).toEqual([]);
  expect(toldFor('', true, 2)).toEqual(['focus']);

  // Typed for the code before, which was never checked.
  fireEvent(screen.getByLabelText('One-time code'), 'blur');
  expect(toldFor('123456', false, 3)).toEqual([]);
  expect(toldFor('123456', true, 3)).toEqual(['focus']);
});
