/*
 * Plays the carriers' side of number transfers, with all state kept per account in memory.
 * Commands pass through run, which hands storage and carrier access to runPortCommand;
 * applyCommand then makes the change once the carrier is reached. Reads pass through
 * transfersNowOf, which first applies the reports that have come due and starts the setup of lines
 * for moved numbers. The switches at the end let a test report as the carrier or change what it
 * demands.
 */
import { randomInt, randomUUID } from 'node:crypto';
import { z } from 'zod';
import { E164Number } from '@/domain/base/e164';
import { refused } from '@/domain/calls/liveError';
import { activatePortedLine } from '@/domain/numbers/ports/portActivation';
import {
  type PortAction,
  type PortCommandRecord,
  PortMutationRejected,
  runPortCommand,
} from '@/domain/numbers/ports/portCommand';
import { type PortOrder, unresolvedPort } from '@/domain/numbers/ports/portOrder';
import { acknowledgePortUpdates } from '@/domain/numbers/ports/portUpdates';
import { accept } from '../../accept';
import { type Account, perAccount } from '../../account';
import { post } from '../../endpoint';
import { phoneOf } from '../../phone';
import { askCarrier, CarrierRefusal } from './carrier';
import { releasedLinesOf, setUpCalls } from './lineService';
import { lookupAnswer } from './numberCarrier';
import { authorizationForm } from './authorizationForm';
import { followTransfer, reportTransfer, type TransferReport } from './transferProgress';

/**
 * Commands are kept under their requestId, which is how a repeated request is recognized.
 */
const transfersOf = perAccount(() => ({
  orders: new Map<string, PortOrder>(),
  commands: new Map<string, PortCommandRecord>(),
  /** The commands that reached the carrier, whatever became of its answer. */
  applied: new Set<string>(),
  /** What the carriers want beyond the signed form. "unchecked": they have yet to look at the bill. */
  bill: 'none' as 'none' | 'asked' | 'unchecked',
}));

/** As the workspace shows them, with what the carriers have reported meanwhile. */
export function transfersNowOf(account: Account): PortOrder[] {
  // Looking also writes: each order is brought up to date and stored before the list is returned.
  // Replacing the value of an existing key while iterating a Map does not visit it again.
  const { orders } = transfersOf(account);
  for (const known of orders.values()) {
    // Several reports can come due between two looks. Two minutes after a submit, both the
    // submitted and the foc-date-confirmed report are applied here in turn.
    const order = followTransfer(known, Date.now());
    const releasedAt = order.releasedAt ?? releasedLinesOf(account).get(order.id)?.releasedAt;
    // The order has to be stored before activate runs, since activate reads it from the map.
    orders.set(order.id, releasedAt === undefined ? order : { ...order, releasedAt });
    // A line that can't be set up now is tried again at the next look.
    if (!phoneOf(account).lines.has(order.id)) activate(account, order.id).catch(() => {});
  }
  // Activation finishes after this list is made, so a number that has just moved still shows its
  // earlier messagingStatus.
  return [...orders.values()];
}

const invalid = 'Check this transfer and try again.';

const StartRequest = z.object({
  requestId: z.string(),
  number: E164Number,
  label: z.string(),
  carrierService: z.string().optional(),
});
/**
 * Any string field is accepted, but carrierService is the only one copied to the order.
 */
const DetailsRequest = z.object({ details: z.record(z.string(), z.string().optional()) });
/**
 * The file must be non-empty base64. The order keeps its name, not its content.
 */
const DocumentRequest = z.object({
  kind: z.enum(['loa', 'invoice']),
  filename: z.string().min(1),
  file: z.base64().min(1),
});

export const transferEndpoints = [
  post('/v1/numbers/portability', ({ body }) => {
    const { number } = accept(z.object({ number: z.string() }), body, 'Enter a phone number.');
    const { country, name } = lookupAnswer(number);
    return { portable: country === 'US', carrier: name };
  }),

  post('/v1/numbers/ports/start', ({ account, body }) => {
    const { requestId, number, label, carrierService } = accept(StartRequest, body, invalid);
    const known = transfersOf(account).commands.get(requestId);
    // A repeated requestId runs its command again on the order it belongs to, and no second order
    // is made.
    if (known) return run(account, known.orderId, requestId, 'create');
    // Whoever lost the answer to a start sends it again under another id.
    const open = transfersNowOf(account).find(
      (order) => order.number === number && unresolvedPort(order),
    );
    if (open) return open;
    const now = Date.now();
    // The order has no providerId until the carrier has carried out the create. The upper bound of
    // randomInt is exclusive, so the reference always has six digits.
    const order: PortOrder = {
      id: randomUUID(),
      number,
      label,
      reference: `Z-${randomInt(100_000, 1_000_000)}`,
      status: 'creating',
      detailsSaved: false,
      documents: {},
      requirementsMet: false,
      messagingStatus: 'pending',
      reasons: [],
      createdAt: now,
      stageChangedAt: now,
      losingCarrier: lookupAnswer(number).name,
      carrierService,
    };
    // Stored before the command runs, because run loads the order from this map.
    transfersOf(account).orders.set(order.id, order);
    return run(account, order.id, requestId, 'create');
  }),
  command('details', () => 'details', DetailsRequest),
  command('document', (body) => accept(DocumentRequest, body, invalid).kind, DocumentRequest),
  command('submit', () => 'submit'),
  command('cancel', () => 'cancel'),

  post('/v1/numbers/ports/refresh', ({ account, body }) => {
    const order = transferOf(account, body);
    const pending = transfersOf(account).commands.get(order.pendingCommandId ?? '');
    // A command whose outcome is still open is run again under its own id and action, so that it
    // can be settled instead of sent as a new one.
    return pending ? run(account, order.id, pending.id, pending.action) : order;
  }),
  post('/v1/numbers/ports/seen', ({ account, body }) => {
    // Object turns a missing or null body into an empty object, so the destructuring can't throw.
    const { through } = Object(body) as { through?: number };
    const order = acknowledgePortUpdates(transferOf(account, body), through ?? 0);
    transfersOf(account).orders.set(order.id, order);
    return order;
  }),
  post('/v1/numbers/ports/authorization', ({ account, body }) => ({
    file: authorizationForm(transferOf(account, body)).toString('base64'),
  })),
];

export const transferSwitches = [
  /** The current carrier reports: `{ number, status?, focAt?, reasons? }` */
  post('/transfers', ({ account, body }) => {
    const { number, ...report } = body as TransferReport & { number: string };
    const order = transfersNowOf(account).find((known) => known.number === number);
    if (!order) throw refused(404, 'There is no transfer of this number.');
    transfersOf(account).orders.set(order.id, reportTransfer(order, report, Date.now()));
    // This further look starts the line's setup at once when the report says the number is ported.
    return transfersNowOf(account);
  }),
  post('/transfers/bill', ({ account, body }) => {
    const wanted = z.object({ bill: z.enum(['none', 'asked', 'unchecked']) });
    // Object.assign changes the account's stored state itself, not a copy.
    const transfers = Object.assign(transfersOf(account), accept(wanted, body, invalid));
    // requirementsMet is stored on each order, so a new demand has to be worked into the existing
    // ones.
    for (const order of transfers.orders.values()) {
      transfers.orders.set(order.id, withRequirements(account, order));
    }
  }),
];

/**
 * Builds the endpoint of a command on an existing transfer. The transfer is looked up before the
 * payload is checked, so an unknown id gives 404 even with a bad payload. The payload schema drops
 * id and requestId, which leaves only the command's own data for the record.
 */
function command(path: string, action: (body: unknown) => PortAction, payload?: z.ZodType) {
  return post(`/v1/numbers/ports/${path}`, ({ account, body }) => {
    const { requestId } = accept(z.object({ requestId: z.string() }), body, invalid);
    const { id } = transferOf(account, body);
    return run(account, id, requestId, action(body), payload && accept(payload, body, invalid));
  });
}

function run(
  account: Account,
  orderId: string,
  requestId: string,
  action: PortAction,
  payload?: unknown,
): Promise<PortOrder> {
  const { orders, commands, applied } = transfersOf(account);
  return runPortCommand(
    {
      load: () => orders.get(orderId) as PortOrder,
      save: (order) => void orders.set(order.id, order),
      command: (id) => commands.get(id),
      saveCommand: (record) => void commands.set(record.id, record),
      async dispatch(record) {
        try {
          // The change and its mark in applied are made together, inside the carrier's step. If
          // the answer then gets lost, both remain, and reconcile can tell that the command was
          // carried out.
          await askCarrier(account, () => {
            // Read only now, since the order may have changed while the carrier was being asked.
            const order = orders.get(orderId) as PortOrder;
            orders.set(orderId, withRequirements(account, applyCommand(order, record, Date.now())));
            applied.add(record.id);
          });
        } catch (error) {
          // Only a refusal says for certain that nothing was changed. Other errors pass through as
          // they are and are not turned into a rejection.
          if (!(error instanceof CarrierRefusal)) throw error;
          throw new PortMutationRejected({ message: 'Your carrier refused this change.' });
        }
      },
      async reconcile({ id }) {
        // An empty step: it changes nothing, but it fails if the carrier can't answer, so the
        // outcome stays open until it can.
        await askCarrier(account, () => {});
        return applied.has(id);
      },
    },
    { id: requestId, action, payload },
  );
}

/**
 * Actions that move the status go through reportTransfer, so that progress and updates are
 * observed; details and documents only change fields.
 */
function applyCommand(order: PortOrder, record: PortCommandRecord, now: number): PortOrder {
  switch (record.action) {
    case 'create':
      return reportTransfer({ ...order, providerId: `port-${order.id}` }, { status: 'draft' }, now);
    case 'details': {
      const { details } = record.payload as z.infer<typeof DetailsRequest>;
      // The order's carrierService stays unless the details bring another.
      const { carrierService = order.carrierService } = details;
      return { ...order, carrierService, detailsSaved: true };
    }
    case 'loa':
    case 'invoice': {
      const { filename } = record.payload as z.infer<typeof DocumentRequest>;
      // A second upload of the same kind replaces the first name and leaves the other kind alone.
      const documents = { ...order.documents, [record.action]: filename };
      return { ...order, documents };
    }
    case 'submit':
      // Emptying the reasons clears what an earlier exception asked to have corrected.
      return reportTransfer(order, { status: 'in-process', reasons: [] }, now);
    case 'cancel':
      // This only asks for the end; followTransfer reports cancelled one review later.
      return reportTransfer(order, { status: 'cancel-pending' }, now);
  }
}

/**
 * Must run after each change to details, documents or bill. With saved details and the signed
 * form, "none" is met, "asked" also needs an invoice, and "unchecked" is not met even with one.
 */
function withRequirements(account: Account, order: PortOrder): PortOrder {
  const { bill } = transfersOf(account);
  const { loa, invoice } = order.documents;
  const billMet = bill === 'none' || (bill === 'asked' && invoice !== undefined);
  return { ...order, requirementsMet: order.detailsSaved && loa !== undefined && billMet };
}

/** A number that has moved becomes a line under the transfer's id. */
async function activate(account: Account, id: string): Promise<void> {
  const { orders } = transfersOf(account);
  const activated = await activatePortedLine(orders.get(id) as PortOrder, {
    claim: async () => true,
    provision: () => setUpCalls(account, id),
  });
  // Read again after the wait, so that changes made meanwhile are not overwritten by the older
  // order.
  const order = orders.get(id);
  if (!activated || !order) return;
  const { number, label } = order;
  const ready = { voice: true, sms: true, inbound: true, status: 'active' };
  // Stored under the transfer's id, which is what transfersNowOf checks before it tries to
  // activate again.
  phoneOf(account).lines.set(id, { id, number, label, country: 'US', ...ready });
  orders.set(id, { ...order, messagingStatus: 'ported' });
}

/**
 * Brings all the account's transfers up to date before picking one, so commands act on the current
 * status.
 */
function transferOf(account: Account, body: unknown): PortOrder {
  const { id } = Object(body) as { id?: string };
  const order = transfersNowOf(account).find((known) => known.id === id);
  if (!order) throw refused(404, 'This transfer is no longer available.');
  return order;
}
