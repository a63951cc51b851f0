/*
 * Drives the notice through a mocked voice module, where `publish` delivers a voice state and
 * `mockEnd` answers the request to end the call. One test walks through a failed try, a running
 * one, another call and finally none.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { ThemeProvider } from '@/ui';
import { keptSystemCallId } from '@/native';
import { SystemCallRecovery } from './SystemCallRecovery';

type State = Parameters<typeof keptSystemCallId>[0];

let publish: (state: State) => void;
const mockEnd = jest.fn();
jest.mock('@/voice', () => ({
  ...jest.requireActual('@/voice'),
  subscribeVoiceState: (listener: typeof publish) => {
    publish = listener;
    return () => {};
  },
  // The arrow puts off reading `mockEnd` until a press, because Jest hoists this factory above the
  // constant.
  retrySystemCallEnd: (id: string) => mockEnd(id),
}));

const held = (systemCallId: string) =>
  act(() => publish({ status: 'idle', systemCallId, teardownError: 'stuck' } as State));
const press = () => act(async () => fireEvent.press(screen.getByRole('button')));

test('a call that the phone still holds can be ended, and tried again', async () => {
  render(<SystemCallRecovery />, { wrapper: ThemeProvider });
  expect(screen.toJSON()).toBeNull();
  held('call-1');
  mockEnd.mockRejectedValueOnce(new Error('busy'));
  await press();
  expect(mockEnd).toHaveBeenCalledWith('call-1');
  expect(screen.getByText("Couldn't end the call. Try again.")).toBeOnTheScreen();

  // This promise never settles, so the try is still running when the next call is published.
  mockEnd.mockReturnValueOnce(new Promise(() => {}));
  await press();
  expect(screen.queryByText("Couldn't end the call. Try again.")).toBeNull();
  expect(screen.getByRole('button', { name: 'Ending the call…' })).toBeDisabled();

  // The unfinished try belongs to call-1 and must not disable the button for call-2.
  held('call-2');
  expect(screen.getByRole('button', { name: 'End call' })).toBeEnabled();
  act(() => publish({ status: 'idle' } as State));
  expect(screen.toJSON()).toBeNull();
});
