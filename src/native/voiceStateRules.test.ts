import { leg } from './voiceState.fixture';
import {
  retainedSystemCallId,
  systemCallCleanupFor,
  voiceBlocksAccountChange,
} from './voiceStateRules';

const kept = { systemCallId: 'system-1', teardownError: 'Not ended.' };

test.each([
  [leg('ended'), false, null, null],
  [leg('unknown'), true, null, null],
  [leg('connected', kept), true, null, null],
  [leg('ended', { hasSystemCall: true }), true, 'pending', null],
  [leg('failed', kept), true, 'failed', 'system-1'],
  [leg('ended', { ...kept, systemCallId: '' }), true, 'failed', null],
])('%j blocks: %s, cleanup: %s, retained: %s', (state, blocks, cleanup, retained) => {
  expect(voiceBlocksAccountChange(state)).toBe(blocks);
  expect(systemCallCleanupFor(state)).toBe(cleanup);
  expect(retainedSystemCallId(state)).toBe(retained);
});
