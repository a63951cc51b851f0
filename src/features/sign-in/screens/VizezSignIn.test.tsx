/*
 * Renders the whole sign-in flow with fake timers and a mocked auth client, and works it as a
 * person would, by labels and buttons. The setup before each test makes every operation succeed; a
 * test that needs a refusal or an open request replaces the answer of that one operation. The
 * tests cover the number and its code, the way back, the password form and the providers.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { TextInput } from 'react-native';
import { simulatedPhone } from '@/platform/simulated/phone';
import { ThemeProvider } from '@/ui';
import { VizezSignIn } from './VizezSignIn';

jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
);
jest.mock('@/platform/network', () => jest.requireActual('@/platform/network.web'));
jest.mock('@/platform/systemBack', () => jest.requireActual('@/platform/systemBack.web'));
jest.mock('@/ui/splash', () => ({ SplashHold: () => null }));
jest.mock('@/telemetry', () => ({
  // Hands back the work's own result, so a failure reaches the screen unchanged.
  observeOperation: (_: string, work: () => unknown) => work(),
  track: () => {},
}));
jest.mock('../social/useSocialProviders', () => ({
  useSocialProviders: () => ({ apple: true, google: true, loading: false, unavailable: false }),
}));

/**
 * One object plays both `phoneNumber` and `signIn`; their operations have different names, so they
 * don't collide.
 */
const mockService = { sendOtp: jest.fn(), verify: jest.fn(), email: jest.fn(), social: jest.fn() };
jest.mock('@/api/auth/authClient', () => ({
  authClient: {
    // A getter, because the factory runs while the imports load, before `mockService` has a value.
    get phoneNumber() {
      return mockService;
    },
    get signIn() {
      return mockService;
    },
  },
}));

const onAuthenticated = jest.fn(async () => {});

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  // Clearing the mocks forgets their calls but not their answers, so a refusal set by the previous
  // test has to be replaced here.
  for (const operation of Object.values(mockService)) operation.mockResolvedValue({ error: null });
  render(<VizezSignIn onAuthenticated={onAuthenticated} />, { wrapper: ThemeProvider });
});

const button = (name: string) => screen.getByRole('button', { name });
/**
 * The async `act` lets promises that the press started settle before the test goes on.
 */
const press = (name: string) => act(async () => fireEvent.press(button(name)));
const type = (label: string, text: string) =>
  act(async () => fireEvent.changeText(screen.getByLabelText(label), text));

async function askForCode() {
  await press('Use mobile number');
  await type('Vuvov number', '+1 202 555 0143');
  await press('Send code');
}

test('a number needs eight digits, whatever stands between them', async () => {
  await press('Use mobile number');
  // Seven digits, 1 234 567. The text below adds the 8 and so reaches eight; plus sign, spaces and
  // letters don't count.
  await type('Vuvov number', '+1 234 567 (home)');
  expect(button('Send code')).toBeDisabled();
  await type('Vuvov number', '+1 234 567 8 (home)');
  expect(button('Send code')).toBeEnabled();
});

test('a refused number can be corrected at once', async () => {
  await press('Use mobile number');
  // Eleven digits are enough to enable the button, but the country code is missing, so the refusal
  // comes only with the press.
  await type('Vuvov number', '0151 2345678');
  // Spied on only now, so the one call counted is the focus that follows the refusal.
  const focus = jest.spyOn(TextInput.prototype, 'focus');
  await press('Send code');
  act(() => jest.runOnlyPendingTimers());
  expect(screen.getByRole('alert')).toHaveTextContent(/with a \+ country code/);
  expect(focus).toHaveBeenCalledTimes(1);
});

test('a new code can be asked for after half a minute', async () => {
  await askForCode();
  expect(screen.getByText(/^Check \(202\) 555-0143/)).toBeOnTheScreen();
  expect(screen.getByText('Resend code in 0:30')).toBeOnTheScreen();
  await act(async () => jest.advanceTimersByTime(1000));
  expect(screen.getByText('Resend code in 0:29')).toBeOnTheScreen();
  // With the second above this makes the full 30, after which the button can be pressed.
  await act(async () => jest.advanceTimersByTime(29_000));
  await press('Resend code');
  // The first of the two calls was made by `askForCode`.
  expect(mockService.sendOtp).toHaveBeenCalledTimes(2);
  expect(screen.getByText('Resend code in 0:30')).toBeOnTheScreen();
});

test('the sixth digit signs in by itself', async () => {
  await askForCode();
  await type('One-time code', '12345');
  expect(button('Sign in')).toBeDisabled();
  // Nothing is pressed here. The number typed as +1 202 555 0143 goes out without its spaces.
  await type('One-time code', '123456');
  expect(mockService.verify).toHaveBeenCalledWith({ vizezNumber: '+12025550143', code: '123456' });
  expect(onAuthenticated).toHaveBeenCalledTimes(1);
});

test('a spent code locks the field until a new one was sent', async () => {
  await askForCode();
  // This answer stays for the rest of the test, so the lock can't be lifted by a later
  // verification, only by the new code.
  mockService.verify.mockResolvedValue({ error: { status: 403 } });
  await type('One-time code', '123456');
  const field = screen.getByLabelText('One-time code');
  expect(screen.getByRole('alert')).toHaveTextContent(/tried too many times/);
  expect(field).toHaveProp('editable', false);
  await act(async () => jest.advanceTimersByTime(30_000));
  await press('Resend code');
  expect(field).toHaveProp('editable', true);
  expect(screen.queryByRole('alert')).toBeNull();
});

test('the system goes back one step at a time, but not while a sign-in runs', async () => {
  const back = () => {
    // `act` doesn't pass the result on, so it is carried out in a variable. True means that the
    // app took the press, false that it had no step left to go back.
    let taken = false;
    act(() => void (taken = simulatedPhone.pressBack()));
    return taken;
  };
  await askForCode();
  let answer = (_: { error: object }) => {};
  // Keeps the verification open until the test calls `answer`.
  mockService.verify.mockReturnValue(new Promise((resolve) => (answer = resolve)));
  await type('One-time code', '123456');
  // The press is taken but moves nothing: the code step is still there, and busy.
  expect(back()).toBe(true);
  expect(button('Signing in…')).toBeBusy();
  await act(async () => answer({ error: { status: 500 } }));

  // With the sign-in over, each press takes one step: from the code to the number, which is kept,
  // then to the start. The third finds nothing to go back to.
  expect(back()).toBe(true);
  expect(screen.queryByLabelText('One-time code')).toBeNull();
  expect(screen.getByLabelText('Vuvov number')).toHaveProp('value', '+1 202 555 0143');
  expect(back()).toBe(true);
  expect(screen.queryByLabelText('Vuvov number')).toBeNull();
  expect(back()).toBe(false);
});

test('a wrong password keeps what was typed; leaving the form keeps the address alone', async () => {
  const openForm = async () => {
    await press('Other ways to sign in');
    await act(async () => fireEvent.press(screen.getByRole('menuitem')));
    await act(() => jest.advanceTimersByTimeAsync(1000));
  };
  mockService.email.mockResolvedValue({ error: { status: 401 } });
  await openForm();
  await type('Email', ' maya@zandle.example ');
  await type('Password', ' no ');
  // Both presses fall into one `act`, before a render could disable the button, so the form itself
  // has to drop the second.
  await act(async () => {
    fireEvent.press(button('Sign in'));
    fireEvent.press(button('Sign in'));
  });
  expect(mockService.email.mock.calls).toEqual([
    [{ email: 'maya@zandle.example', password: ' no ' }],
  ]);
  expect(screen.getByRole('alert')).toHaveTextContent('Email or password is incorrect.');
  expect(screen.getByLabelText('Password')).toHaveProp('value', ' no ');

  // Leaving unmounts the form along with its password and error. The address outlives it, still
  // with the spaces that were typed.
  act(() => void simulatedPhone.pressBack());
  await openForm();
  expect(screen.getByLabelText('Email')).toHaveProp('value', ' maya@zandle.example ');
  expect(screen.getByLabelText('Password')).toHaveProp('value', '');
  expect(screen.queryByRole('alert')).toBeNull();
});

test("a provider's failure is told, a sign-in that the person closed isn't", async () => {
  // Closing the provider's dialog arrives as a rejection with a code, a failure of the service as
  // a result with an `error`. Only the second may raise an alert.
  mockService.social.mockRejectedValueOnce({ code: 'SIGN_IN_CANCELLED' });
  await press('Continue with Google');
  expect(screen.queryByRole('alert')).toBeNull();
  mockService.social.mockResolvedValueOnce({ error: { status: 500 } });
  await press('Sign in with Apple');
  expect(screen.getByRole('alert')).toHaveTextContent("We couldn't sign in with Apple. Try again.");
});
