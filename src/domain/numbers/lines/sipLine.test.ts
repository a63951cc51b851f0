/*
 * Runs the setup of a line against a store in memory that logs what is done, in order. The cases
 * change one store function at a time to see when a step counts as sent, and so whether a later
 * pass may send it again.
 */
import {
  provisionSipLine,
  SipLineNotDispatched,
  type SipLineState,
  type SipLineStore,
} from './sipLine';

function line(changes: Partial<SipLineStore> = {}) {
  const kept = { state: { sent: [], ready: false } as SipLineState, log: [] as string[] };
  // What the provider holds: `dispatch` adds to it and `inspect` reads it, so a step sent here is
  // seen at once.
  const held = new Set<string>();
  const store: SipLineStore = {
    load: () => kept.state,
    save: (state) => void (kept.state = state),
    commit: async () => void kept.log.push('commit'),
    authorized: async () => true,
    publish: async () => void kept.log.push('publish'),
    inspect: async (step) => held.has(step),
    prepare: async () => {},
    async dispatch(step) {
      kept.log.push(step);
      held.add(step);
    },
    ...changes,
  };
  return { kept, held, store };
}

test('sends each missing step once, on record first', async () => {
  const { kept, held, store } = line();
  held.add('inbound');
  const ready = await provisionSipLine(store);
  expect(ready).toMatchObject({ ready: true });
  // "inbound" was already in place, so nothing is logged for it. Each other step is committed
  // before it leaves.
  expect(kept.log.slice(0, 4)).toEqual(['commit', 'inbound-headers', 'commit', 'outbound']);
  expect(kept.log.slice(-3)).toEqual(['publish', 'commit', 'carrier']);
  kept.log.length = 0;
  await provisionSipLine(store);
  // Publishing comes before the look at "carrier", so it happens again even on a line that is
  // ready.
  expect(kept.log).toEqual(['publish']);
});

test('a step that was sent and never seen is not sent again', async () => {
  const { kept, store } = line({ dispatch: () => Promise.reject(new Error('No answer')) });
  const refusal = { _tag: 'SipLineUnconfirmed', step: 'inbound' };
  await expect(provisionSipLine(store)).rejects.toMatchObject(refusal);
  // An ordinary error leaves open whether the step left, so it stays in `sent`.
  expect(kept.state).toEqual({ sent: ['inbound'], ready: false });
  await expect(provisionSipLine({ ...store, dispatch: fail })).rejects.toMatchObject(refusal);
});

// In these three cases the step certainly didn't leave, so its mark is taken back.
test.each<[string, Partial<SipLineStore>]>([
  ['surely never left', { dispatch: () => Promise.reject(new SipLineNotDispatched({})) }],
  ['could not be recorded', { commit: () => Promise.reject(new Error('disk')), dispatch: fail }],
  ['lost its permission', { authorized: permittedOnce(), dispatch: fail }],
])('a step that %s may be sent later', async (_, changes) => {
  const { kept, store } = line(changes);
  await expect(provisionSipLine(store)).rejects.toMatchObject({ step: 'inbound' });
  expect(kept.state.sent).toEqual([]);
});

// Only the count is checked, since either pass may reject.
test('two passes at once send a step once', async () => {
  const { kept, store } = line();
  await Promise.allSettled([provisionSipLine(store), provisionSipLine(store)]);
  expect(kept.log.filter((entry) => entry === 'inbound')).toHaveLength(1);
});

/**
 * Permits the check at the start of the step and refuses the second one, made just before
 * dispatch.
 */
function permittedOnce() {
  const answers = [true];
  return async () => answers.pop() ?? false;
}

function fail(): never {
  throw new Error('This step must not be sent.');
}
