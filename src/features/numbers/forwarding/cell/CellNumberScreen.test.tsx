/*
 * Renders the whole cell screen over a faked form and workspace, and checks what each step says
 * while data is missing, loading or saved. The real useCellNumber is replaced by one that returns
 * mockForm, so a test sets mockForm first and then calls open with the workspace fields it needs.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { ThemeProvider } from '@/ui';
import { VizezStateProvider } from '@/workspace';
import { CellNumberScreen } from './CellNumberScreen';

jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);

jest.mock('expo-router', () => ({ Stack: { Screen: () => null }, useFocusEffect() {} }));
jest.mock('@/features/sections/frames', () => ({
  NativeContentInset: ({ children }: PropsWithChildren) => children,
}));

/**
 * Jest lifts jest.mock above these lines and lets its factory use outer variables only if their
 * names begin with “mock”.
 */
const mockCell = { id: 'cell', number: '+14155550121', verifiedAt: 1 };
const mockSaved = { candidate: mockCell, selectedCellId: 'cell', status: { value: {} } };
/**
 * Read at each render, so a new value counts from the next open. It carries over from test to
 * test, which is why later ones set it again.
 */
let mockForm: object = mockSaved;
jest.mock('@/workspace/cell-number/useCellNumber', () => ({
  useCellNumber: () => ({ lineIds: [], number: '', ...mockForm }),
}));

function open(fields: object) {
  const routingSettings = { assistantEnabled: true };
  const known = { account: { id: 'maya' }, lines: [], dataProvenance: 'network' };
  const vizez = { ...known, routingSettings, ...fields };
  render(
    <VizezStateProvider vizez={vizez as never}>
      <CellNumberScreen />
    </VizezStateProvider>,
    { wrapper: ThemeProvider },
  );
}

// The list of lines is empty in both cases; only where it came from differs. “none” means it was
// never read, so the screen must show loading and not claim that forwarding is missing.
test.each([
  ['none', false],
  ['network', true],
])('with lines known from %s, forwarding is called missing: %s', (dataProvenance, missing) => {
  open({ dataProvenance });
  expect(screen.queryByText('Set up forwarding') !== null).toBe(missing);
  expect(screen.queryByLabelText('Loading your lines') === null).toBe(missing);
  // Its question tells of what still forwards.
  screen.getByRole('button', { name: 'Remove cell number', disabled: !missing });
});

test('while the cell is read, nobody is told to verify one, and a known one can be turned off', async () => {
  const redirect = { lineId: 'line', number: mockCell.number, forwardTypes: [], addedAt: 1 };
  const line = { id: 'line', number: '+12025550143', voice: true, inbound: true };
  mockForm = { busy: 'loading' };
  open({});
  expect(screen.queryByText(/^Verify .* in step 1/)).toBeNull();
  screen.unmount();
  mockForm = { error: 'Couldn’t load your cell settings.' };
  open({});
  expect(screen.queryByRole('button', { name: 'Send code' })).toBeNull();
  screen.unmount();

  // A saved cell that is being read again must not lock the way to turn forwarding off.
  mockForm = { ...mockSaved, busy: 'loading' };
  open({ lines: [{ ...line, redirectedNumbers: [redirect] }] });
  expect(await screen.findByRole('button', { name: /^Turn off forwarding/ })).toBeEnabled();
});

test('what became of the saving is said below its button', () => {
  mockForm = { ...mockSaved, message: 'Cell setting saved.', save: async () => true };
  open({});
  fireEvent.press(screen.getByRole('button', { name: 'More cell options' }));
  fireEvent.press(screen.getByRole('button', { name: /^Save/ }));
  const page = JSON.stringify(screen.toJSON());
  // Compares positions in the rendered tree. The message is set from the start and shows in step
  // 1, until pressing Save moves it below that button; getByText then also fails if it shows
  // twice.
  const places = ['Save cell fallback settings', 'Cell setting saved.'].map((text) =>
    page.lastIndexOf(text),
  );
  expect(places[1]).toBeGreaterThan(places[0]!);
  screen.getByText('Cell setting saved.');
});

// The line has the cell's own number, so neither the setup row nor the row to turn off may be a
// button.
test('a cell that has moved to Zandle is nothing to forward', () => {
  mockForm = mockSaved;
  open({ lines: [{ id: 'line', number: mockCell.number, voice: true, inbound: true }] });
  expect(screen.getByText('This number is on Zandle')).toBeTruthy();
  expect(screen.queryByRole('button', { name: /forwarding/ })).toBeNull();
});
