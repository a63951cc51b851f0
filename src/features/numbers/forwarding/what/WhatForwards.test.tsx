/*
 * Checks that an account without lines is told to add one only when its state was read from the
 * network; with provenance 'none' that text has to be absent.
 */
import { render, screen } from '@testing-library/react-native';
import { ThemeProvider } from '@/ui';
import { VizezStateProvider } from '@/workspace';
import { WhatForwards } from './WhatForwards';

// An empty module is enough here, as nothing navigates.
jest.mock('expo-router', () => ({}));

test.each([
  ['none', false],
  ['network', true],
])('with lines known from %s, their owner is told to add one: %s', (dataProvenance, told) => {
  const vizez = { account: { id: 'maya' }, lines: [], dataProvenance };
  render(
    <VizezStateProvider vizez={vizez as never}>
      <WhatForwards setup={{ account: 'shown', lines: [] } as never} />
    </VizezStateProvider>,
    { wrapper: ThemeProvider },
  );
  expect(screen.queryByText(/^Add a Zandle line/) !== null).toBe(told);
});
