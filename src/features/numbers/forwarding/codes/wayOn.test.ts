/*
 * Checks `wayOn` with real carrier data from the domain rather than made-up plans. Each row gives
 * a carrier, a scope and the owner's numbers, and expects either a way or a sentence that matches
 * a pattern, so a change in that data can change a result here.
 */
import { forwardingCarrier, forwardingCodePlan, type ForwardingScope } from '@/domain';
import { wayOn } from './wayOn';

const washington = '+12025550187';
const london = '+442079460461';

/**
 * The first number is the line chosen to forward to and the one the plan is made for. Any others
 * are only lines that `wayOn` may suggest instead.
 */
function waysOf(carrierId: string, scope: ForwardingScope, [number, ...others]: string[]) {
  const { name, method } = forwardingCarrier(carrierId);
  const lines = [number, ...others].map((each) => ({ id: each, number: each }));
  // Only the fields that `wayOn` reads are filled in, and `as never` lets this partial object
  // through the type check.
  return wayOn({
    carrier: { id: carrierId, name, appOnly: method === 'app-or-web' },
    line: lines[0],
    lines,
    plan: forwardingCodePlan({ carrierId, destination: number!, scope }),
    progress: { scope },
  } as never);
}

// Together the rows reach each outcome: codes, phone settings, the other scope, another line, a
// number to add, and no number at all. The last also covers a carrier that forwards from its app.
test.each<[string, ForwardingScope, string[], { way?: string; obstacle?: RegExp }]>([
  ['us-t-mobile', 'missed', [washington], { way: 'codes' }],
  ['in-airtel', 'missed', [washington], { way: 'phone-settings' }],
  ['fr-bouygues', 'every', [washington], { obstacle: /no code for this. Choose “Calls you miss”/ }],
  ['pk-jazz', 'missed', [washington], { obstacle: /Choose “Every call” instead/ }],
  ['uk-vodafone', 'missed', [washington, london], { obstacle: /Forward to \+44 20 7946 0461/ }],
  ['uk-vodafone', 'missed', [washington], { obstacle: /Add a \+44 number in Your numbers/ }],
  ['in-jio', 'missed', [washington], { obstacle: /app can’t forward .* no number yet that Jio/ }],
])('%s, %s to %j: %j', (carrierId, scope, numbers, { way, obstacle }) => {
  const on = waysOf(carrierId, scope, numbers);
  expect(on.way).toBe(way);
  if (obstacle) expect(on.obstacle).toMatch(obstacle);
  else expect(on.obstacle).toBeUndefined();
});
