/*
 * Tests that a provisioning answer loses unknown fields and is refused if a field breaks its rule.
 */
import { decode } from '../base/record';
import { OwnerDataProvisionResponse } from './ownerDatabase';

const answer = {
  databaseName: `owner-${'a'.repeat(47)}`,
  databaseUrl: 'libsql://owner.example',
  token: 'token',
  expiresInSeconds: 900,
  schemaVersion: 'b'.repeat(64),
};

test('a provisioning answer keeps only its own fields', () => {
  expect(decode(OwnerDataProvisionResponse, { ...answer, extra: 1 })).toEqual(answer);
});

// Each case just misses: 48 characters for 47, a path after the host, 901 seconds for 900,
// capitals for lower case.
test.each([
  { databaseName: `owner-${'a'.repeat(48)}` },
  { databaseUrl: 'libsql://owner.example/path' },
  { expiresInSeconds: 901 },
  { schemaVersion: 'B'.repeat(64) },
])('one with %j is refused whole', (change) => {
  expect(decode(OwnerDataProvisionResponse, { ...answer, ...change })).toBeUndefined();
});
