/*
 * Checks that the Test button taking the place of Stop when a call ends ignores a finger already
 * on its way down, and starts a test once it has been on screen a while. Fake timers control how
 * long that is.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import type { RedirectTestView } from '@/domain';
import { ThemeProvider } from '@/ui';
import type { ForwardSetup } from '../setup/useForwardSetup';
import { TestIt } from './TestIt';
import type { ForwardTests } from './useForwardTests';

jest.mock('@/workspace', () => ({}));
jest.useFakeTimers();

/**
 * Sends pressIn and then press with the same finger position and time, because the button gets its
 * touch details from the event.
 */
function touch(name: string) {
  const button = screen.getByRole('button', { name });
  const finger = { pageX: 300, pageY: 400, timestamp: performance.now() };
  const event = { nativeEvent: { ...finger, changedTouches: [finger] }, persist() {} };
  fireEvent(button, 'pressIn', event);
  fireEvent(button, 'press', event);
}

test('a test call that ends under the finger on its way to "Stop" starts no other', () => {
  const start = jest.fn();
  const page = (status: RedirectTestView['status']) => {
    const test = { id: 't', status, condition: 'no-answer', startedAt: 1 } as RedirectTestView;
    const tests = { latest: test, results: { 'no-answer': test }, verified: [], now: 2, start };
    const setup = { connected: true, number: '+14155550121', progress: { scope: 'missed' } };
    return (
      <TestIt setup={setup as unknown as ForwardSetup} tests={tests as unknown as ForwardTests} />
    );
  };
  const { rerender } = render(page('running'), { wrapper: ThemeProvider });
  jest.advanceTimersByTime(2000);
  expect(screen.getByRole('button', { name: 'Stop' })).toBeOnTheScreen();
  rerender(page('interrupted'));
  // At 200 ms after the swap the press is dropped; at 700 ms in all the same press starts
  // 'no-answer'.
  jest.advanceTimersByTime(200);
  touch('Test No answer');
  expect(start).not.toHaveBeenCalled();
  jest.advanceTimersByTime(500);
  touch('Test No answer');
  expect(start).toHaveBeenCalledWith('no-answer');
});
