/*
 * Runs `TurnItOn` against a small page that keeps progress in real React state, so that what a
 * dial records comes back as new cards. It covers the case where one code undoes the others:
 * dialing it again must take the dialed mark off the rest.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { useState } from 'react';
import { ThemeProvider } from '@/ui';
import {
  initialProgress,
  returnedFromVizez,
  type ForwardSetupProgress,
} from '../progress/setupProgress';
import type { ForwardSetup } from '../setup/useForwardSetup';
import { TurnItOn } from './TurnItOn';

// An empty module takes the place of the router, as nothing in this test navigates.
jest.mock('expo-router', () => ({}));

const line = { id: 'line', number: '+12025550187' };
/**
 * `everyCall` has no `off`, which counts as still forwarding every call, so the card that ends it
 * comes first.
 */
const codesInPlace = { changedAt: 1, line: { ...line, since: 1 }, everyCall: line };

function Page() {
  // Both codes start out dialed, so no card is open until one is pressed.
  const [progress, setProgress] = useState<ForwardSetupProgress>({
    ...initialProgress,
    dialed: ['every-call-off', 'no-answer-busy'],
  });
  const setup = {
    number: '+14155550122',
    line,
    lines: [line],
    carrier: { id: 'us-verizon', name: 'Verizon', verizon: true, known: true },
    plan: { cards: [{ id: 'no-answer-busy', code: '*712025550187' }] },
    progress,
    codesInPlace,
    patch: setProgress,
    // Stands for a dialer that opens and is returned from at once. `TurnItOn` has already patched
    // in its pending card by then.
    async dial() {
      setProgress(returnedFromVizez);
      return true;
    },
  };
  return <TurnItOn setup={setup as unknown as ForwardSetup} />;
}

// The first press unfolds the dialed card, the second dials it and empties the dialed list. A
// folded card shows its code too, so it is the missing "dialed" button that proves the other code
// has to be dialed again.
test('one code that ends all of a carrier’s forwarding has the others dialed again', async () => {
  render(<Page />, { wrapper: ThemeProvider });
  fireEvent.press(screen.getByRole('button', { name: 'Stop forwarding every call, dialed' }));
  fireEvent.press(screen.getByRole('button', { name: 'Dial' }));
  await waitFor(() => expect(screen.getByText('*712025550187')).toBeOnTheScreen());
  expect(screen.queryByRole('button', { name: 'No answer or busy, dialed' })).toBeNull();
  expect(
    screen.getByRole('button', { name: 'Stop forwarding every call, dialed' }),
  ).toBeOnTheScreen();
});
