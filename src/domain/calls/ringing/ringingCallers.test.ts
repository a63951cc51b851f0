/*
 * Checks whose calls can ring an owner under different mixes of routing settings, Do Not Disturb
 * and absence. Each row overrides the state of an available owner with default routing.
 */
import { defaultCallRoutingSettings } from '../callRoutingSettings';
import { ringingCallers, type RingingCallers, type RingingSettings } from './ringingCallers';

const off = { ...defaultCallRoutingSettings, assistantEnabled: false };
const quiet = { doNotDisturb: true };
const away = { ownerAway: true };

// Overrides replace routing as a whole, which is why the altered settings spread the defaults or
// one another.
test.each<[string, Partial<RingingSettings>, RingingCallers]>([
  ['an available owner', {}, 'everyone'],
  ['Do Not Disturb', quiet, 'through'],
  ['an owner who is away', away, 'through'],
  ['the assistant off', { routing: off }, 'everyone'],
  ['the assistant off, and away', { routing: off, ...away }, 'everyone'],
  [
    'the assistant off, and away, without screening',
    { routing: { ...off, triageEnabled: false }, ...away },
    'known',
  ],
  ['the assistant off, Do Not Disturb', { routing: off, ...quiet }, 'through'],
])('%s', (_, settings, callers) => {
  const usual = { routing: defaultCallRoutingSettings, doNotDisturb: false, ownerAway: false };
  expect(ringingCallers({ ...usual, ...settings })).toBe(callers);
});
