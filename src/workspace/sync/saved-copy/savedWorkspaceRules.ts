import type { SavedWorkspaceRules } from '@/data';
import {
  CallRoutingSettings,
  isE164Number,
  numberOrderIsOver,
  PortOrder,
  presentFields,
  type SyncKind,
  type SyncValue,
  type WorkspaceHead,
} from '@/domain';
import { belongsTo } from '../workspaceState';
import {
  readableFields,
  savedFieldNames,
  validateContact,
  validateSourceContact,
  validateWorkspace,
} from './validateWorkspace';

/** What of an account's workspace may be saved on the device, and what may be read back. */
export function savedWorkspaceRules(accountId: string): SavedWorkspaceRules {
  return {
    validateWorkspace,
    validateContact,
    validateSourceContact,
    head: (head) => (belongsTo(head, accountId) ? savedHead(head) : undefined),
    record: savedRecord,
  };
}

function savedHead(head: WorkspaceHead): WorkspaceHead {
  return readableFields({
    ...presentFields(head, savedFieldNames),
    routingSettings: CallRoutingSettings.safeParse(head.routingSettings).data,
    lines: head.lines.map((line) => without(line, ['providerRef'])),
    // One settled or odd order would make them all unreadable.
    numberAcquisitions: head.numberAcquisitions
      ?.filter(({ number, status }) => isE164Number(number) && !numberOrderIsOver(status))
      .map((order) => presentFields(order, ['id', 'number', 'status', 'error', 'label'])),
    portOrders: head.portOrders?.flatMap((order) => PortOrder.safeParse(order).data ?? []),
  });
}

/** The providers' own ids. All else must outlast a restart: a call at rest is never sent again. */
const unsavedFields: Partial<Record<SyncKind, readonly string[]>> = {
  call: ['providerSid', 'clientSid', 'providerRef', 'openaiSessionId'],
  message: ['providerSid', 'providerRef'],
};

function savedRecord(kind: SyncKind, value: SyncValue): object {
  return without(value, unsavedFields[kind] ?? []);
}

function without<Item extends object>(record: Item, fields: readonly string[]): Item {
  const unsaved = fields.filter((name) => name in record);
  if (unsaved.length === 0) return record;
  const saved = { ...record };
  for (const name of unsaved) Reflect.deleteProperty(saved, name);
  return saved;
}
