/*
 * Feeds answers to the shared update state and reads whether an update is still needed. That state
 * outlives a test, hence the reset before each.
 */
import {
  channelUpdateGeneration,
  channelUpdateState,
  observeChannelResponse as observe,
  resetChannelUpdateState,
} from './channelUpdateState';

const refusal = {
  code: 'channel_schema_required',
  error: 'Update Zandle.',
  requiredChannelSchemaVersion: 5,
  updateRequired: true,
};
const state = () => channelUpdateState.getSnapshot();
const shared = '/v1/workspaces/family/vizez/sync';

beforeEach(resetChannelUpdateState);

// The cursors differ between refusal and success, so a read is known by its path without the
// query.
test('an update is needed until every refused read is answered', () => {
  observe('/v1/sync?cursor=1.2', 426, refusal);
  observe(shared, 426, refusal);
  observe('/v1/sync', 200, {});
  expect(state()).toBe('updateRequired');
  observe(`${shared}?cursor=3.4`, 200, {});
  expect(state()).toBeUndefined();
});

test('other paths, other refusals and late answers say nothing', () => {
  // Taken before the reset, so the last refusal below belongs to an older generation and is
  // ignored.
  const earlier = channelUpdateGeneration();
  resetChannelUpdateState();
  observe('/v1/calls', 426, refusal);
  observe('/v1/sync', 426, { ...refusal, updateRequired: false });
  observe('/v1/sync', 426, refusal, earlier);
  expect(state()).toBeUndefined();
});
