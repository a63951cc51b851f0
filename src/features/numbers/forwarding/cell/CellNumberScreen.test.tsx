import { render, screen } from '@testing-library/react-native';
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

const mockCell = { id: 'cell', number: '+14155550121', verifiedAt: 1 };
jest.mock('@/workspace/cell-number/useCellNumber', () => ({
  useCellNumber: () => ({ candidate: mockCell, selectedCellId: 'cell', lineIds: [], number: '' }),
}));

test.each([
  ['none', false],
  ['network', true],
])('with lines known from %s, forwarding is called missing: %s', (dataProvenance, missing) => {
  const vizez = { account: { id: 'maya' }, lines: [], dataProvenance } as never;
  render(
    <VizezStateProvider vizez={vizez}>
      <CellNumberScreen />
    </VizezStateProvider>,
    { wrapper: ThemeProvider },
  );
  expect(screen.queryByText('Set up forwarding') !== null).toBe(missing);
  expect(screen.queryByLabelText('Loading your lines') === null).toBe(missing);
});
