/*
 * Pins down which path, if any, hanging up sends the member 'me' to.
 */
import type { ActiveCall } from '@/native';
import { nobodySaved } from '@/presentation';
import { record } from '@/presentation/records.fixture';
import { sharedEndRequest } from './endSharedCall';

const asked = (actor: string, status: string) =>
  ({ assistance: { requests: [{ id: 'request', actor, status }] } }) as Partial<ActiveCall>;

// An open join is left through the join path even while it rings. In the last row 'me' has no
// request, so the member's own list is empty and nothing is sent; the first row has no assistance
// at all, and the call is ended.
test.each<[string, Partial<ActiveCall>, string | undefined]>([
  ['a connected call', {}, '/v1/calls/end'],
  ['a call that only rings', { voiceStatus: 'incoming' }, undefined],
  [
    'a request that rings',
    { ...asked('me', 'offered'), voiceStatus: 'incoming' },
    '/v1/calls/join',
  ],
  ['a call that is listened to', asked('me', 'listening'), '/v1/calls/join'],
  ['a call that was joined', asked('me', 'active'), '/v1/calls/end'],
  ['a call that another member joined', asked('other', 'active'), undefined],
])('hanging up on %s', (_, fields, path) => {
  // The row's fields come last, so that a row can replace the connected status.
  const call = { ...record(), voiceStatus: 'connected' as const, ...fields };
  const seat = { workspaceId: 'family', membershipId: 'me', owner: { names: nobodySaved } };
  expect(sharedEndRequest({ ...seat, call })?.path).toBe(path);
});
