/*
 * Checks whether a leg's state leaves the phone free, how the cleanup of its system call stands,
 * and which call is kept.
 */
import { leg } from './voiceState.fixture';
import { keptSystemCallId, phoneIsFree, systemCallCleanupFor } from './voiceStateRules';

const kept = { systemCallId: 'system-1', teardownError: 'Not ended.' };

// The empty id still counts as a failed cleanup, but names no call to keep.
test.each([
  [leg('ended'), true, null, null],
  [leg('unknown'), false, null, null],
  [leg('connected', kept), false, null, null],
  [leg('ended', { hasSystemCall: true }), false, 'pending', null],
  [leg('failed', kept), false, 'failed', 'system-1'],
  [leg('ended', { ...kept, systemCallId: '' }), false, 'failed', null],
])('%j is free: %s, cleanup: %s, kept: %s', (state, free, cleanup, kept) => {
  expect(phoneIsFree(state)).toBe(free);
  expect(systemCallCleanupFor(state)).toBe(cleanup);
  expect(keptSystemCallId(state)).toBe(kept);
});
