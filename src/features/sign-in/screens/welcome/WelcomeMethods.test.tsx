/*
 * Checks which buttons the welcome page offers for each state of the social providers, and what a
 * retry and a running sign-in do to them. The number and the other ways must be there in every
 * state, even when no provider is.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { ThemeProvider } from '@/ui';
import type { SocialProviders } from '../../social';
import { WelcomeMethods } from './WelcomeMethods';

const retry = jest.fn();
/**
 * Nothing offered, nothing running and nothing failed; a test adds only what differs.
 */
const none: SocialProviders = {
  apple: false,
  google: false,
  loading: false,
  unavailable: false,
  retry,
};

const page = (providers: Partial<SocialProviders>, busy = false) => (
  <WelcomeMethods
    busy={busy}
    error={null}
    activeSocialProvider={null}
    socialProviders={{ ...none, ...providers }}
    onSocial={() => {}}
    onVizez={() => {}}
    onOtherWays={() => {}}
  />
);

// A row names just the provider buttons and the retry. While loading, and with no provider at all,
// none is expected.
test.each([
  [{ google: true, apple: true }, ['Continue with Google', 'Sign in with Apple']],
  [{ google: true }, ['Continue with Google']],
  [{ apple: true }, ['Sign in with Apple']],
  [{ unavailable: true }, ['Try again']],
  [{ loading: true }, []],
  [{}, []],
])('with %j', (providers, offered) => {
  render(page(providers), { wrapper: ThemeProvider });
  const names = [...offered, 'Use mobile number', 'Other ways to sign in'];
  for (const name of names) expect(screen.getByRole('button', { name })).toBeEnabled();
  // The count catches buttons that should not be there: with both providers it must be four, while
  // loading two.
  expect(screen.getAllByRole('button')).toHaveLength(names.length);
});

test('a second try shows that it runs, beside what is known', () => {
  const { rerender } = render(page({ unavailable: true }), { wrapper: ThemeProvider });
  fireEvent.press(screen.getByRole('button', { name: 'Try again' }));
  expect(retry).toHaveBeenCalled();
  // `rerender` keeps the component's state, and with it the memory of the press. A fresh render
  // with the same props would show the first check, without the message.
  rerender(page({ loading: true }));
  expect(screen.getByText("Google and Apple sign-in couldn't load.")).toBeOnTheScreen();
  expect(screen.getByLabelText('Checking sign-in options')).toBeOnTheScreen();
  expect(screen.queryByRole('button', { name: 'Try again' })).toBeNull();
});

test('while a sign-in runs every way is off', () => {
  render(page({ google: true, apple: true }, true), { wrapper: ThemeProvider });
  for (const button of screen.getAllByRole('button')) expect(button).toBeDisabled();
});
