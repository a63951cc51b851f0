/*
 * Runs React Native's own error guard and handler setup against a fake exceptions module, and
 * checks that a fatal error reaches that module until `surviveUncaughtErrors` is called, and the
 * console afterwards.
 */
import { surviveUncaughtErrors } from './uncaughtErrors';

/** The system takes the app down for a fatal one. */
const fatal: unknown[] = [];
const native = {
  reportException: (exception: { isFatal: boolean }) => exception.isFatal && fatal.push(exception),
};

jest.mock('react-native/Libraries/Core/NativeExceptionsManager', () => ({
  __esModule: true,
  default: native,
}));

test('an error in a press leaves the app as it is', () => {
  Object.assign(globalThis, { __DEV__: false });
  const logged = jest.spyOn(console, 'error').mockImplementation();
  // The guard comes first, since it defines the global `ErrorUtils` that the setup gives its
  // handler to.
  jest.requireActual('@react-native/js-polyfills/error-guard');
  jest.requireActual('react-native/Libraries/Core/setUpErrorHandling');
  const error = new Error('The list is empty.');
  const press = () =>
    (ErrorUtils as unknown as { reportFatalError(error: Error): void }).reportFatalError(error);

  press();
  expect(fatal).toHaveLength(1);

  surviveUncaughtErrors();
  press();
  expect(fatal).toHaveLength(1);
  expect(logged).toHaveBeenLastCalledWith(error);
});
