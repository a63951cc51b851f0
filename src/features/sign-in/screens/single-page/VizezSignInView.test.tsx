/*
 * Renders the one-page sign-in with harmless defaults and checks what a user can see and press in
 * its three states: choosing a way, typing the number and typing the code. Buttons are found by
 * role and name, so a changed label breaks these tests as surely as changed behaviour does. The
 * state lives in the props, which means that typing or pressing here only calls handlers and moves
 * the view no further.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { ThemeProvider } from '@/ui';
import { VizezSignInView, type VizezSignInViewProps } from './VizezSignInView';

// The library's own Jest mock stands in for the safe area, so the view renders without a native
// side to measure it. Jest lifts this call above the imports, which is why the factory loads what
// it needs itself.
jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
);

/**
 * Shared by the tests of this file, which doesn't reset them: the count of one below relies on no
 * earlier test having pressed the verify button.
 */
const handlers = { onCodeChange: jest.fn(), onVerify: jest.fn() };

/**
 * `state` is spread last, so a test names only the props it is about and can replace any default,
 * the handlers included.
 */
function show(state: Partial<VizezSignInViewProps>) {
  const unused = () => {};
  render(
    <VizezSignInView
      pendingNumber=""
      vizezEntry={false}
      vizezNumber=""
      code=""
      resendSeconds={0}
      busy={false}
      error={null}
      activeSocialProvider={null}
      socialProviders={{
        google: true,
        apple: true,
        loading: false,
        unavailable: false,
        retry: unused,
      }}
      qaSignIn={false}
      onSocial={unused}
      onVizez={unused}
      onEmail={unused}
      onNumberChange={unused}
      onSend={unused}
      onDifferentNumber={unused}
      onOptions={unused}
      {...handlers}
      {...state}
    />,
    { wrapper: ThemeProvider },
  );
}

const button = (name: string) => screen.getByRole('button', { name });

test('the ways to sign in stand together, and are named in the promise', () => {
  show({});
  expect(screen.getByText(/with Google or Apple or a mobile number\.$/)).toBeOnTheScreen();
  const names = ['Continue with Google', 'Continue with Apple', 'Use mobile number'];
  for (const name of names) expect(button(name)).toBeEnabled();
  expect(screen.queryByRole('button', { name: 'Sign in with email' })).toBeNull();
});

test('any number may be sent that is not blank', () => {
  // `screen` follows the latest render, so the second `show` is the one that the second check
  // looks at.
  show({ vizezEntry: true, vizezNumber: '  ' });
  expect(button('Send code')).toBeDisabled();
  show({ vizezEntry: true, vizezNumber: '1' });
  expect(button('Send code')).toBeEnabled();
});

test('a code is cleaned of everything but digits, and sent by the button alone', () => {
  show({ pendingNumber: '+12025550143', code: '123456', resendSeconds: 12 });
  // Without the hyphen and the space seven digits are left, and the field passes on the first six.
  // The code was complete before this change too, so a full code alone must not call `onVerify`.
  fireEvent.changeText(screen.getByLabelText('One-time code'), '123-456 7');
  expect(handlers.onCodeChange).toHaveBeenCalledWith('123456');
  expect(handlers.onVerify).not.toHaveBeenCalled();
  fireEvent.press(button('Sign in'));
  expect(handlers.onVerify).toHaveBeenCalledTimes(1);
  expect(button('Resend code in 12s')).toBeDisabled();
});
