/*
 * Renders the theme provider over a simulated display and mocked system colours, and checks what
 * the hooks hand out. Before each test both go back to a light scheme with the baseline colours,
 * and the app state listener is caught so that a test can play the app leaving and returning.
 */
import { act, render, renderHook } from '@testing-library/react-native';
import { AppState, type AppStateStatus } from 'react-native';
import { simulatedDisplay } from '@/platform/simulated/display';
import { systemColors } from '@/platform/systemColors';
import { materialBaseline } from './materialRoles';
import { ThemeProvider, useRaisedFill, useTheme } from './theme';
import { useTokens, type DesignTokens } from './tokens';

jest.mock('@/platform/systemColors', () => ({ dynamicColor: false, systemColors: jest.fn() }));

const colorsOfSystem = jest.mocked(systemColors) as unknown as jest.Mock<Record<string, string>>;
let changeAppState: (state: AppStateStatus) => void;

beforeEach(() => {
  simulatedDisplay.set({ scheme: 'light' });
  colorsOfSystem.mockImplementation((scheme: 'light' | 'dark') => materialBaseline[scheme]);
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_event, listener) => {
    changeAppState = listener;
    return { remove: () => {} } as ReturnType<typeof AppState.addEventListener>;
  });
});

test('the first frame after a switch to dark is dark throughout', () => {
  const frames: DesignTokens[] = [];
  const Frame = () => {
    frames.push(useTokens());
    return null;
  };
  render(<Frame />, { wrapper: ThemeProvider });
  act(() => simulatedDisplay.set({ scheme: 'dark' }));
  // Two frames and no third: the provider replaces its look during its own draw, so the child
  // never sees the dark scheme with light colours.
  expect(frames.map(({ scheme, colors }) => [scheme, colors.cell])).toEqual([
    ['light', '#ffffff'],
    ['dark', '#1d2024'],
  ]);
});

test('coming back to the app redraws it only when the system has other colours', () => {
  const { result } = renderHook(useTokens, { wrapper: ThemeProvider });
  const before = result.current;
  act(() => changeAppState('active'));
  // Identity is what counts here. A new tokens record with equal colours would still redraw every
  // reader of the context.
  expect(result.current).toBe(before);

  // The opaque alpha is dropped and the text put in lower case on reading, so #AA0000FF arrives as
  // #aa0000.
  colorsOfSystem.mockReturnValue({ ...materialBaseline.light, primary: '#AA0000FF' });
  act(() => changeAppState('background'));
  expect(result.current).toBe(before);
  act(() => changeAppState('active'));
  expect(result.current.colors.tint).toBe('#aa0000');
});

test('the baseline stands in for a system that gives not every role', () => {
  // One missing role is enough to lose the changed primary too, since the system's set is taken
  // whole or not at all.
  const { onTertiaryFixedVariant: _, ...incomplete } = materialBaseline.light;
  colorsOfSystem.mockReturnValue({ ...incomplete, primary: '#aa0000' });
  const { result } = renderHook(useTokens, { wrapper: ThemeProvider });
  expect(result.current.material).toBe(materialBaseline.light);
  // The pressed alpha of 0.1 gives 25.5, which rounds up to 26, or 1a in hex.
  expect(result.current.ripple).toBe('#191c201a');
});

test.each([
  ['useTokens', useTokens, 'Design tokens require ThemeProvider'],
  ['useTheme', useTheme, 'Vuvov UI requires ThemeProvider'],
  ['useRaisedFill', useRaisedFill, 'Vuvov UI requires ThemeProvider'],
])('%s fails outside the provider', (_name, read: () => unknown, message) => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  expect(() => renderHook(read)).toThrow(message);
});
