import { z } from 'zod';
import { requestSchema } from '@/api';
import { PortOrder } from '@/domain';
import { newId } from '../../session/newId';
import {
  isStillWanted,
  readAfterCommand,
  type NumberContext,
  type StillCurrent,
} from '../numberContext';

/** As the owner's present carrier knows the account. Sent once, and kept nowhere on the device. */
export type PortDetails = Record<
  | 'entityName'
  | 'authorizedPerson'
  | 'billingNumber'
  | 'accountNumber'
  | 'pin'
  | 'street'
  | 'extendedAddress'
  | 'city'
  | 'state'
  | 'zip',
  string
> & { carrierService?: string };

export type PortDocument = {
  /** "loa": the signed authorization. "invoice": a recent bill. */
  kind: 'loa' | 'invoice';
  filename: string;
  /** In Base64. */
  file: string;
};

/** The form to sign: a PDF in Base64. */
const PortAuthorization = z.object({ file: z.string() });

/** The commands of a number's transfer. Each is checked once more just before it leaves the device. */
export function portActions(context: NumberContext) {
  const { workspace } = context;

  function authorization(refusal: string, stillCurrent?: StillCurrent) {
    return () => {
      workspace.requireConnection();
      if (!isStillWanted(context, stillCurrent)) throw new Error(refusal);
    };
  }

  async function command(word: string, body: object, stillCurrent?: StillCurrent) {
    const refusal = 'Open this transfer again in your current Personal account.';
    const authorize = authorization(refusal, stillCurrent);
    authorize();
    try {
      const order = await send(word, PortOrder, body, authorize);
      if (isStillWanted(context)) keep(order);
      return order;
    } finally {
      // Also after a failure: the carrier may have taken the command all the same.
      readAfterCommand(context);
    }
  }

  function keep(order: PortOrder) {
    workspace.setters.setData((data) => ({
      ...data,
      portOrders: [...(data.portOrders ?? []).filter(({ id }) => id !== order.id), order],
    }));
  }

  return {
    startPort: (
      number: string,
      label: string,
      stillCurrent?: StillCurrent,
      carrierService?: string,
    ) => command('start', { number, label, carrierService }, stillCurrent),
    savePortDetails: (id: string, details: PortDetails, stillCurrent?: StillCurrent) =>
      command('details', { id, details }, stillCurrent),
    uploadPortDocument: (id: string, document: PortDocument, stillCurrent?: StillCurrent) =>
      command('document', { id, ...document }, stillCurrent),
    submitPort: (id: string, stillCurrent?: StillCurrent) =>
      command('submit', { id }, stillCurrent),
    refreshPort: (id: string, stillCurrent?: StillCurrent) =>
      command('refresh', { id }, stillCurrent),
    acknowledgePortUpdate: (id: string, through: number, stillCurrent?: StillCurrent) =>
      command('seen', { id, through }, stillCurrent),
    cancelPort: (id: string, stillCurrent?: StillCurrent) =>
      command('cancel', { id }, stillCurrent),

    async portAuthorization(id: string, stillCurrent?: StillCurrent) {
      const authorize = authorization('Open this transfer again in Personal.', stillCurrent);
      authorize();
      return send('authorization', PortAuthorization, { id }, authorize);
    },
  };
}

function send<Schema extends z.ZodType>(
  word: string,
  answer: Schema,
  body: object,
  authorize: () => void,
) {
  const sent = { ...body, requestId: newId() };
  return requestSchema(`/v1/numbers/ports/${word}`, answer, sent, undefined, authorize);
}
