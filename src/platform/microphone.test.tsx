import { requestMicrophonePermission } from './microphone';

/** The system's prompt. The first goes with the view beneath it, and is never answered. */
const mockPrompt = jest
  .fn<Promise<string>, []>()
  .mockReturnValueOnce(new Promise(() => {}))
  .mockResolvedValueOnce('denied')
  .mockResolvedValue('never_ask_again');

// After the library's native source: a request waits until the one before it has been answered.
jest.mock('expo-audio', () => {
  let last: Promise<unknown> = Promise.resolve();
  return {
    getRecordingPermissionsAsync: async () => ({ granted: false, canAskAgain: true }),
    requestRecordingPermissionsAsync: () => (last = last.then(mockPrompt)),
  };
});
jest.mock('react-native/Libraries/PermissionsAndroid/NativePermissionsAndroid', () => ({
  __esModule: true,
  default: { requestPermission: () => mockPrompt() },
}));

test('a prompt that went with its view keeps no later one from being answered', async () => {
  void requestMicrophonePermission();
  expect(await requestMicrophonePermission()).toEqual({ granted: false, canAskAgain: true });
  expect(await requestMicrophonePermission()).toEqual({ granted: false, canAskAgain: false });
});
