/*
 * Checks what copyText passes to the clipboard, the haptics and the snackbar queue, with all three
 * mocked. Each test calls it once and compares the returned boolean with the calls that were made.
 */
import { writeClipboard } from '@/platform/clipboard';
import { haptics } from '@/platform/haptics';
import { copyText } from './copyText';
import { showSnackbar } from './snackbarQueue';

jest.mock('@/platform/haptics', () => ({ haptics: { confirm: jest.fn(), reject: jest.fn() } }));
// With confirmsCopies false the words are left to the app, so the first test reaches showSnackbar.
// The bare mock returns undefined, which counts as a successful write when awaited.
jest.mock('@/platform/clipboard', () => ({ confirmsCopies: false, writeClipboard: jest.fn() }));
jest.mock('./snackbarQueue', () => ({ showSnackbar: jest.fn() }));

// The mocks are shared by the tests; without this, the snackbar of the first would break the
// not-called check of the second.
beforeEach(() => jest.clearAllMocks());

test('a copy is confirmed by feel, and in words where the system has none', async () => {
  expect(await copyText('555 0121', { confirmation: 'Number copied' })).toBe(true);
  expect(writeClipboard).toHaveBeenCalledWith('555 0121', false);
  expect(haptics.confirm).toHaveBeenCalled();
  expect(showSnackbar).toHaveBeenCalledWith({ message: 'Number copied' });
});

test('a secret is flagged, and nothing is said of it', async () => {
  // No confirmation is passed, and that is what keeps the snackbar away; the sensitive flag only
  // travels on to writeClipboard.
  expect(await copyText('key', { sensitive: true })).toBe(true);
  expect(writeClipboard).toHaveBeenCalledWith('key', true);
  expect(showSnackbar).not.toHaveBeenCalled();
});

test('a copy that fails is said', async () => {
  // Rejects a single call, which this test uses up itself.
  jest.mocked(writeClipboard).mockRejectedValueOnce(new Error('refused'));
  expect(await copyText('555 0121', { confirmation: 'Number copied' })).toBe(false);
  expect(haptics.reject).toHaveBeenCalled();
  expect(showSnackbar).toHaveBeenCalledWith({ message: "Couldn't copy that." });
});
