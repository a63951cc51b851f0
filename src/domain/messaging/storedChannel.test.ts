/*
 * Checks that stored channel records in each accepted form are read as current ones, and that the
 * rest fail with the right reason. Both tables pass raw records to the decoder; the first also
 * follows the result into its call label.
 */
import { ConnectedAccountId } from './channelIds';
import { callChannelLabel } from './channelRecord';
import { decodeStoredChannel } from './storedChannel';

const verified = ConnectedAccountId.parse('account-1');
const hosted = { kind: 'hosted' };
const carrier = { kind: 'carrier', lineAssignmentId: 'line-1' };
const meeting = { kind: 'google-meet', meetingBotId: 'bot-1', custody: hosted };
/**
 * Without custody the old shape still accepts the record but the upgraded one doesn't, so it ends
 * as invalid.
 */
const legacy = (kind: string, custody?: object) => ({
  version: 1,
  id: 'channel-1',
  source: { kind, connectedAccountId: 'account-1', custody },
});
const whatsApp = {
  version: 2,
  id: 'channel-1',
  source: {
    kind: 'whatsapp',
    connectedAccountId: 'account-1',
    accountKind: 'personal',
    custody: hosted,
  },
};

test.each([
  [
    { version: 2, id: 'a', source: carrier, more: 1 },
    { version: 2, id: 'a', source: carrier },
    undefined,
  ],
  [{ version: 1, id: 'a', source: carrier }, { version: 2, id: 'a', source: carrier }, undefined],
  [
    { version: 3, id: 'a', source: meeting },
    { version: 3, id: 'a', source: meeting },
    'Google Meet',
  ],
  [legacy('whatsapp-personal', hosted), whatsApp, 'WhatsApp'],
])('stored channel %# is read', (stored, channel, label) => {
  const read = decodeStoredChannel(stored, verified);
  // The extra key of the first row is dropped, and the carrier record moves from version 1 to 2
  // with its source unchanged.
  expect(read).toEqual(channel);
  expect(callChannelLabel({ channel: read })).toBe(label);
});

test.each([
  [legacy('whatsapp-business', hosted), verified, 'retired-api'],
  [legacy('whatsapp-personal', hosted), undefined, 'unverified-account'],
  [
    legacy('whatsapp-personal', hosted),
    ConnectedAccountId.parse('account-2'),
    'unverified-account',
  ],
  [legacy('whatsapp-personal'), verified, 'invalid'],
  [{ version: 3, id: 'a', source: carrier }, verified, 'invalid'],
  [{ version: 2, id: 'a', source: meeting }, verified, 'invalid'],
  [{ version: 4, id: 'a', source: carrier }, verified, 'invalid'],
  ['2', verified, 'invalid'],
])('stored channel %# is refused as %s', (stored, account, reason) => {
  // Version and kind have to fit together: a carrier in version 3 and a meeting in version 2 are
  // both invalid.
  expect(() => decodeStoredChannel(stored, account)).toThrow(expect.objectContaining({ reason }));
});
