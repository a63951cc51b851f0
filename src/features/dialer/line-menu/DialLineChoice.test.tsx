/*
 * Drives the keypad's line menu through one full visit, with the dial state mocked and with or
 * without actions. It opens the menu, flips the recording row, picks a line and then checks both
 * the menu and the calls made.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { ThemeProvider } from '@/ui';
import type { DialActions } from '../dial/dialActions';
import { DialLineChoice } from './DialLineChoice';

jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);
// Capture is on here because the recording row is disabled without it, and recording starts off,
// so the press has to ask for true.
jest.mock('../dial/dialState', () => {
  const lines = [
    { id: 'main', label: 'Main', number: '+12025550143', voice: true },
    { id: 'shop', label: 'Shop', number: '+12025550144', voice: true },
  ];
  return {
    useCallingLines: () => ({ lines, selected: lines[0] }),
    useDialCountry: () => 'US',
    useCallCapture: () => ({ capture: true, recordAudio: false }),
  };
});

const actions = { chooseLine: jest.fn(), setRecordAudio: jest.fn() };

test.each([
  ['with', actions as Partial<DialActions> as DialActions],
  ['without', undefined],
])('%s actions, a switch leaves the menu open and a line closes it', (_, given) => {
  jest.clearAllMocks();
  render(<DialLineChoice actions={given} />, { wrapper: ThemeProvider });
  fireEvent.press(screen.getByRole('button', { name: 'Choose line' }));
  fireEvent.press(screen.getByText('Save call recording'));
  // Finding this row after the recording press is what shows that the menu stayed open.
  fireEvent.press(screen.getByText('Shop'));
  expect(screen.queryByText('Dialing country')).toBeNull();
  expect(actions.setRecordAudio.mock.calls).toEqual(given ? [[true]] : []);
  expect(actions.chooseLine.mock.calls).toEqual(given ? [['shop']] : []);
});
