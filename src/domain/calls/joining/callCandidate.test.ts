/*
 * Checks who is picked to join a call; each table row gives the candidates, changes to the default
 * request and the expected actor. The default reason shares no word with the default names, so a
 * row's points come from what it sets itself.
 */
import { type CallCandidate, selectCallCandidate } from './callCandidate';

function person(actor: string, changes: Partial<CallCandidate> = {}): CallCandidate {
  // The reachable list stays empty because the choice looks only at `available` and `deviceIds`.
  const devices = { deviceIds: [`${actor}-phone`], reachableDeviceIds: [] };
  return { actor, name: actor, expertise: [], available: true, ...devices, ...changes };
}

const chosen = (candidates: CallCandidate[], changes: object = {}) =>
  selectCallCandidate({
    candidates,
    previous: [],
    reason: 'Billing question for Ada',
    preferred: 'owner',
    ...changes,
  })?.actor;

// In the second row m2 gets 10 for each of three entries, 30 in all; m1's one entry matches two
// words for 20.
test.each<[string, CallCandidate[], object, string | undefined]>([
  [
    'a name counts for more than any expertise',
    [person('m1', { expertise: ['billing', 'billing disputes'] }), person('m2', { name: 'Ada' })],
    {},
    'm2',
  ],
  [
    'expertise counts once in each entry',
    [
      person('m1', { expertise: ['billing question'] }),
      person('m2', { expertise: ['billing', 'billing', 'Question'] }),
    ],
    {},
    'm2',
  ],
  ['the preferred person wins a tie', [person('m1'), person('m2')], { preferred: 'm2' }, 'm2'],
  ['else the order of their ids', [person('m2'), person('m1')], {}, 'm1'],
  ['nobody without a device', [person('owner', { deviceIds: [] }), person('m9')], {}, 'm9'],
  ['nobody who is away', [person('owner', { available: false })], {}, undefined],
  ['nobody twice', [person('m1')], { previous: [{ actor: 'm1' }] }, undefined],
])('%s', (_what, candidates, changes, expected) => {
  expect(chosen(candidates, changes)).toBe(expected);
});
