/*
 * Drives transfer commands through a store in memory and checks what is sent, what is recorded and
 * what the caller is told. A command is followed by its identifier: repeating it gives the known
 * outcome, while one without a clear answer stays pending and blocks others. Further cases cover
 * which actions a transfer's state allows, the setup of calling after the move, and the state the
 * number itself is left in.
 */
import { activatePortedLine } from './portActivation';
import {
  type PortCommand,
  type PortCommandRecord,
  type PortCommandStore,
  PortMutationRejected,
  runPortCommand,
} from './portCommand';
import { type PortOrder, portNumberState } from './portOrder';
import { portOrder } from './portOrder.fixture';

const hour = 3_600_000;
const unconfirmed = 'The carrier outcome is unconfirmed. Refresh this transfer before continuing.';

/**
 * `changes` shape the order and `carrier` replaces store functions. Unless replaced, `dispatch`
 * succeeds and notes the identifier in `sent`, and `reconcile` finds nothing.
 */
function transfer(changes: Partial<PortOrder> = {}, carrier: Partial<PortCommandStore> = {}) {
  const commands = new Map<string, PortCommandRecord>();
  const kept = { order: portOrder(changes), sent: [] as string[] };
  const store: PortCommandStore = {
    load: () => kept.order,
    save: (order) => void (kept.order = order),
    command: (id) => commands.get(id),
    saveCommand: (command) => void commands.set(command.id, command),
    dispatch: async ({ id }) => void kept.sent.push(id),
    reconcile: async () => false,
    ...carrier,
  };
  // The time defaults to 0, and each command carries a PIN so that cases can see how long the
  // payload is kept.
  const run = (id: string, action: PortCommand['action'], now = 0) =>
    runPortCommand(store, { id, action, payload: { pin: '1234' } }, now);
  return { kept, commands, run };
}

test('a command is sent once, and its secrets go when it is done', async () => {
  const { kept, commands, run } = transfer();
  const order = await run('request-1', 'details');
  expect(order.pendingCommandId).toBeUndefined();
  // The repeat returns the same order object, and `sent` below still holds one entry.
  expect(await run('request-1', 'details')).toBe(order);
  expect(kept.sent).toEqual(['request-1']);
  // The whole record is compared, so a payload left in it would fail here.
  expect(commands.get('request-1')).toEqual({
    id: 'request-1',
    orderId: order.id,
    action: 'details',
    state: 'confirmed',
  });
  // An identifier is bound to its first action, even after that command is done.
  await expect(run('request-1', 'submit')).rejects.toMatchObject({
    status: 409,
    message: 'This request identifier belongs to another transfer action.',
  });
});

test('a refusal is kept, and ends a transfer that was just being made', async () => {
  const message = 'This number cannot be transferred.';
  const { kept, run } = transfer(
    { status: 'creating' },
    { dispatch: () => Promise.reject(new PortMutationRejected({ message })) },
  );
  // A `PortMutationRejected` is a definite no: the caller gets 422 with its message, and the order
  // is left without a pending command.
  await expect(run('request-1', 'create')).rejects.toMatchObject({ status: 422, message });
  expect(kept.order).toMatchObject({ status: 'failed', error: message });
  expect(kept.order.pendingCommandId).toBeUndefined();
  // Repeating the identifier gives the same refusal again rather than a new outcome.
  await expect(run('request-1', 'create')).rejects.toMatchObject({ status: 422, message });
});

test('a command without an answer holds up others until it is looked up', async () => {
  // What the lookup of the command reports. It turns true later in the case, as if the carrier had
  // applied the change after all.
  let applied = false;
  const { kept, commands, run } = transfer(
    {},
    { dispatch: () => Promise.reject(new Error('No answer')), reconcile: async () => applied },
  );
  // A lost answer doesn't reject: the order comes back with the command pending and the error
  // noted.
  expect(await run('request-1', 'details')).toMatchObject({
    pendingCommandId: 'request-1',
    error: unconfirmed,
  });
  // The payload is kept while the outcome is open, unlike after confirmation.
  expect(commands.get('request-1')).toMatchObject({ state: 'uncertain', payload: { pin: '1234' } });
  // Another command is refused with the same message, since the first may still have taken effect.
  await expect(run('request-2', 'loa')).rejects.toMatchObject({
    status: 409,
    message: unconfirmed,
  });
  applied = true;
  // The same identifier is looked up again, and the positive finding clears both the pending mark
  // and the error.
  const settled = await run('request-1', 'details');
  expect(settled.pendingCommandId ?? settled.error).toBeUndefined();
  expect(kept.sent).toEqual([]);
});

test('of two commands at once one is sent', async () => {
  const { kept, run } = transfer();
  // Both start before either has finished. The first takes the transfer and the second is refused
  // without being sent.
  const outcomes = await Promise.allSettled([run('request-1', 'details'), run('request-2', 'loa')]);
  expect(outcomes.map(({ status }) => status)).toEqual(['fulfilled', 'rejected']);
  expect(kept.sent).toEqual(['request-1']);
});

test('an outcome that another path learned meanwhile stands', async () => {
  const { commands, run } = transfer(
    {},
    {
      // Confirms the command in the store and then throws, as if another path had learned the
      // outcome while the sending was under way. The later rejection must not overwrite it.
      async dispatch(command) {
        commands.set(command.id, { ...command, state: 'confirmed' });
        throw new PortMutationRejected({ message: 'Already done.' });
      },
    },
  );
  expect(await run('request-1', 'details')).toMatchObject({ status: 'draft' });
});

test('an outcome learned while the command was looked up stands too', async () => {
  const { commands, run } = transfer(
    {},
    {
      dispatch: () => Promise.reject(new Error('No answer')),
      // The same race during the lookup: it answers false, but the command was confirmed meanwhile
      // and must not fall back to uncertain.
      async reconcile(command) {
        commands.set(command.id, { ...command, state: 'confirmed' });
        return false;
      },
    },
  );
  await run('request-1', 'details');
  expect(commands.get('request-1')?.state).toBe('confirmed');
});

test('a sending that fails without a reason is not confirmed', async () => {
  // Rejects with undefined, so the handling of failures can't count on getting an error object.
  const { run } = transfer({}, { dispatch: () => Promise.reject() });
  expect(await run('request-1', 'details')).toMatchObject({ error: unconfirmed });
});

const state = 'This transfer cannot take that action in its current state. Refresh its status.';
const incomplete =
  'Complete the account details, signed authorization and carrier requirements first.';
const tooLate = 'The transfer is within 48 hours of its confirmed date. Contact support to cancel.';
/**
 * The date is set at hour 100, so the last 48 hours before it begin at hour 52.
 */
const confirmed = {
  status: 'foc-date-confirmed',
  focAt: new Date(100 * hour).toISOString(),
} as const;

// The first row shows that the fixture can be submitted as it is, so each later row fails for the
// one thing it changes. At hour 51 there are 49 hours left and canceling works; at hour 52 exactly
// 48 are left and it is refused, as it is after the date. A date that can't be read sets no limit.
test.each<[Partial<PortOrder>, PortCommand['action'], number, string | undefined]>([
  [{}, 'submit', 0, undefined],
  [{ documents: { invoice: 'bill' } }, 'submit', 0, incomplete],
  [{ detailsSaved: false }, 'submit', 0, incomplete],
  [{ requirementsMet: false }, 'submit', 0, incomplete],
  [{ status: 'submitted' }, 'details', 0, state],
  [{ status: 'ported' }, 'cancel', 0, state],
  [{ providerId: undefined }, 'cancel', 0, state],
  [confirmed, 'cancel', 51 * hour, undefined],
  [confirmed, 'cancel', 52 * hour, tooLate],
  [confirmed, 'cancel', 101 * hour, tooLate],
  [{ ...confirmed, focAt: 'soon' }, 'cancel', 0, undefined],
])('%j takes "%s" after %i ms: %s', async (changes, action, now, refusal) => {
  const { kept, run } = transfer(changes);
  const answer = run('request-1', action, now);
  if (refusal) await expect(answer).rejects.toMatchObject({ status: 409, message: refusal });
  else await answer;
  // A refused action must not reach the carrier.
  expect(kept.sent).toHaveLength(refusal ? 0 : 1);
});

// A transfer already being canceled answers with the same order, and no command is recorded or
// sent.
test('canceling again changes nothing', async () => {
  const { kept, commands, run } = transfer({ status: 'cancel-pending' });
  expect(await run('request-1', 'cancel')).toBe(kept.order);
  expect(commands.size).toBe(0);
});

test('calls are set up on the line of a number that has moved', async () => {
  const ported = portOrder({ status: 'ported' });
  const steps: string[] = [];
  // `claimed` is the answer to the claim, and `provision` notes its run unless a case replaces it.
  const setup = (claimed: boolean, provision = async () => void steps.push('provision')) => ({
    claim: async () => claimed,
    provision,
  });
  expect(await activatePortedLine(ported, setup(true))).toBe(true);
  // Without a provider identifier there is nothing to set up, so the answer is false even though
  // the claim would succeed.
  expect(await activatePortedLine({ ...ported, providerId: undefined }, setup(true))).toBe(false);
  expect(steps).toEqual(['provision']);
  const refusal = { message: 'Calling setup is still being confirmed.' };
  // A refused claim and a failing setup give the caller the same error.
  await expect(activatePortedLine(ported, setup(false))).rejects.toMatchObject(refusal);
  const failing = setup(true, () => Promise.reject(new Error('down')));
  await expect(activatePortedLine(ported, failing)).rejects.toMatchObject(refusal);
});

// A moved number blocks deletion until its line is activated. Once it is released or the transfer
// canceled, it no longer does, activated or not being false in both rows.
test.each<[Partial<PortOrder>, boolean, string, boolean]>([
  [{ status: 'submitted' }, false, 'pending', true],
  [{ status: 'ported' }, false, 'pending', true],
  [{ status: 'ported' }, true, 'pending', false],
  [{ status: 'ported', releasedAt: 5 }, false, 'released', false],
  [{ status: 'cancelled' }, false, 'failed', false],
])('%j, activated %s, leaves the number %s', (changes, activated, reservation, blocksDeletion) => {
  expect(portNumberState(portOrder(changes), activated)).toEqual({ reservation, blocksDeletion });
});
