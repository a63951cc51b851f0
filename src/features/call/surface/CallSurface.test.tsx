/*
 * Renders the call surface from preview views and checks what a screen reader gets: the
 * transcript's live region, the spoken announcements and the state of the recording switch. A test
 * takes a stage's view, changes a field where it needs to, and draws it through one shared helper.
 * Rerendering the same tree stands for the call moving on, while a fresh render stands for a
 * surface that opens in that state.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { ThemeProvider } from '@/ui';
import type { CallView } from '../model/callView';
import { previewCallView } from '../preview/previewCallView';
import { spentCallActions } from '../screen/frameActions';
import { CallSurface } from './CallSurface';

/**
 * Given as the initial metrics, so that the provider can draw its children at once instead of
 * waiting for a native measurement.
 */
const window = {
  frame: { x: 0, y: 0, width: 412, height: 915 },
  insets: { top: 24, bottom: 16, left: 0, right: 0 },
};

const surface = (view: CallView) => (
  <SafeAreaProvider initialMetrics={window}>
    <CallSurface
      view={view}
      actions={spentCallActions}
      initialExpanded
      onMinimize={() => undefined}
    />
  </SafeAreaProvider>
);

test.each([
  ['request', true],
  ['listening', false],
  ['introducing', false],
  ['connected', false],
  ['ended', false],
])('in the stage "%s", new turns are read out: %s', (state, readOut) => {
  render(surface(previewCallView(state)), { wrapper: ThemeProvider });
  const { accessibilityLiveRegion } = screen.getByLabelText('Live transcript').props;
  expect(accessibilityLiveRegion === 'polite').toBe(readOut);
});

test('a turn is read out once it has been said, not word by word', () => {
  const asked = previewCallView('request');
  // `with` copies the array, so `asked` keeps its finished last turn and can serve as the later
  // state below.
  const turns = asked.turns.with(-1, { ...asked.turns.at(-1)!, live: true });
  render(surface({ ...asked, turns }), { wrapper: ThemeProvider });
  const region = () => screen.getByLabelText('Live transcript').props.accessibilityLiveRegion;
  expect(region()).toBeUndefined();
  screen.rerender(surface(asked));
  expect(region()).toBe('polite');
});

test('a screen reader says who calls, and why the owner is needed until they have answered', () => {
  jest.useFakeTimers();
  const announced = jest.spyOn(AccessibilityInfo, 'announceForAccessibility').mockClear();
  // The 1000 ms outlast the 400 ms for which news settles. `splice(0)` empties the record, so a
  // call returns just what was said since the one before.
  const told = () => {
    act(() => jest.advanceTimersByTime(1000));
    return announced.mock.calls.splice(0).flat();
  };
  const [ringing, asked] = [previewCallView('ringing'), previewCallView('request')];
  const answered: CallView = { ...asked, request: { ...asked.request!, status: 'connecting' } };
  render(surface(ringing), { wrapper: ThemeProvider });
  expect(told()).toEqual(['Nora Castellan is calling']);
  // A new view object with the same words: the effect depends on the sentence and not on the view,
  // so nothing is said twice.
  screen.rerender(surface({ ...ringing }));
  expect(told()).toEqual([]);
  screen.rerender(surface(asked));
  expect(told()).toEqual(['Nora Castellan needs you: Nora needs a yes on the cover before four.']);
  for (const view of [answered, { ...asked, voiceStatus: 'connected' } as const])
    render(surface(view), { wrapper: ThemeProvider });
  expect(told()).toEqual([]);
  jest.useRealTimers();
});

test('"Recording" is a switch that is on, also above the open keypad', () => {
  const view = previewCallView('connected');
  const changing = { ...view, recording: { ...view.recording, canChange: true } };
  render(surface(changing), { wrapper: ThemeProvider });
  expect(screen.getByRole('switch', { name: 'Recording' })).toBeChecked();
  fireEvent.press(screen.getByRole('switch', { name: 'Keypad' }));
  // Looked up again after the press, so that the check is made on the switch that stands there
  // with the keypad open.
  const row = screen.getByRole('switch', { name: 'Recording' });
  expect(row).toHaveTextContent(/^Recording on/);
  expect(row).toBeChecked();
});
