/*
 * Renders the check's card for a connected setup, once with a source and once without, and expects
 * a usable call button in the first case and only written instructions in the second.
 */
import { render, screen } from '@testing-library/react-native';
import { ThemeProvider } from '@/ui';
import { ConfirmStep } from './offStepCards';

// An empty module stands in for the router, which this card doesn't need.
jest.mock('expo-router', () => ({}));

test('where no line tells of the number any more, its owner is told how to check it', () => {
  // The casts let partial objects through, so each field that ConfirmStep reads on these paths has
  // to be given here.
  const open = (setup: object) =>
    render(
      <ConfirmStep
        setup={{ number: '+14155550121', connected: true, ...setup } as never}
        tests={{ startedHere: false } as never}
        index={1}
      />,
      { wrapper: ThemeProvider },
    );
  open({ source: { lineId: 'line' } });
  expect(screen.getByRole('button', { name: 'Call my phone' })).toBeEnabled();
  screen.unmount();

  open({});
  expect(screen.queryByRole('button')).toBeNull();
  expect(screen.getByText(/^Call \(415\) 555-0121 from another phone/)).toBeTruthy();
});
