/*
 * Checks that a request passing every rule gives back its cleaned reason, and that each broken
 * rule is refused with its own code. The shared request is valid, so a case names only what it
 * changes.
 */
import { decideAssistantEscalation } from './assistantEscalation';

const request = {
  reason: 'They need a card number.',
  direction: 'outgoing',
  mode: 'delegate',
  active: true,
  doNotDisturb: 'inactive',
  available: true,
};

test('the reason is cleaned before its length counts', () => {
  // The 300 spaces shrink to one, which leaves the 14 characters of "They need you.", far below
  // the limit of 240.
  const reason = `  They\n need ${' '.repeat(300)}you. `;
  expect(decideAssistantEscalation({ ...request, reason })).toBe('They need you.');
  const longest = 'x'.repeat(240);
  expect(decideAssistantEscalation({ ...request, reason: longest })).toBe(longest);
});

// Each case also breaks every rule that comes after its own.
test.each([
  [{ reason: '  ' }, 'invalid_reason'],
  [{ reason: 'x'.repeat(241) }, 'invalid_reason'],
  [{ direction: 'incoming', active: false, doNotDisturb: 'active' }, 'not_delegated'],
  [{ mode: 'direct', active: false }, 'not_delegated'],
  [{ active: false, doNotDisturb: 'active', available: false }, 'call_inactive'],
  [{ doNotDisturb: 'active', available: false }, 'dnd'],
  [{ available: false }, 'unavailable'],
])('%j is refused as %s', (changes, reason) => {
  expect(() => decideAssistantEscalation({ ...request, ...changes })).toThrow(
    expect.objectContaining({ reason }),
  );
});
