/*
 * Checks the limits of the call request schema and the text by which a repeated request is
 * recognised. Each schema case changes one field of a request that is otherwise accepted, so a
 * refusal can be put down to that field. The fingerprint cases pair that request with a separately
 * built call record.
 */
import { decode } from '../../base/record';
import { exampleCall } from '../callRecord.fixture';
import { callFingerprint, CallInput } from './callInput';

const input = { requestId: 'request-1', lineId: 'line-1', destination: '+12133734253' };

test.each<[Partial<Record<keyof CallInput, unknown>>, boolean]>([
  [{ requestId: 'x'.repeat(8) }, true],
  [{ requestId: 'x'.repeat(100) }, true],
  [{ requestId: 'x'.repeat(7) }, false],
  [{ requestId: 'x'.repeat(101) }, false],
  [{ requestId: 'request.1' }, false],
  [{ requestId: 'request-1\n' }, false],
  [{ destinationCountry: 'us' }, false],
  [{ maxDurationMinutes: 240 }, true],
  [{ maxDurationMinutes: 241 }, false],
  [{ maxDurationMinutes: 1.5 }, false],
  [{ recordingPolicy: 2 }, false],
  [{ ownerDelivery: 'landline' }, false],
  [{ objective: 'x'.repeat(2001) }, false],
])('%j is accepted: %s', (changes, accepted) => {
  expect(decode(CallInput, { ...input, ...changes }) !== undefined).toBe(accepted);
});

test('the fingerprint tells what was asked for, not how it was resolved', () => {
  const call = exampleCall({ recordAudio: true });
  const plain = callFingerprint(call, input, undefined);
  // The number is the record's, not the one in `input`: a fingerprint takes the destination after
  // it was resolved.
  expect(plain).toBe('["line-1","+12025550123","direct",null,true]');
  expect(callFingerprint(call, { ...input, recordAudio: false }, undefined)).toBe(plain);
  const everything = {
    ...input,
    recordAudio: true,
    maxDurationMinutes: 5,
    ownerDelivery: 'cellular' as const,
    channelId: 'wa',
  };
  // The first five entries are fixed; the optional ones follow in a set order.
  expect(JSON.parse(callFingerprint(call, everything, { id: 'key-1' })).slice(5)).toEqual([
    'record-audio',
    'max-minutes:5',
    'owner-delivery:cellular',
    'channel:wa',
    'api-key:key-1',
  ]);
});
