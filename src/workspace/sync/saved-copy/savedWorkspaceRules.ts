import type { SavedWorkspaceRules } from '@/data';
import {
  CallRoutingSettings,
  isE164Number,
  PortOrder,
  presentFields,
  type SyncKind,
  type SyncValue,
  type WorkspaceHead,
} from '@/domain';
import { belongsTo } from '../workspaceState';
import {
  openOrderStatuses,
  readableFields,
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

/** Revisions stay behind on purpose: a change must start from what the service has said this run. */
function savedHead(head: WorkspaceHead): WorkspaceHead {
  return readableFields({
    ...presentFields(head, [
      'ownerAccountId',
      'serviceIssue',
      'doNotDisturb',
      'callRecording',
      'contactGroups',
      'callerBlockList',
      'ownerAvailability',
      'screeningDevices',
      'numberDiscoveryDraft',
      'assistantPersona',
      'assistantModelPolicy',
      'contactLanguagePreferences',
    ]),
    routingSettings: CallRoutingSettings.safeParse(head.routingSettings).data,
    lines: head.lines.map((line) =>
      presentFields(line, [
        'id',
        'number',
        'label',
        'country',
        'voice',
        'sms',
        'inbound',
        'redirectedNumbers',
        'provider',
        'status',
      ]),
    ),
    historicalLines: head.historicalLines?.map(({ id, label, number }) => ({ id, label, number })),
    // One settled or odd order would make them all unreadable.
    numberAcquisitions: head.numberAcquisitions
      ?.filter(({ number, status }) => isE164Number(number) && openOrderStatuses.includes(status))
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
  const unsaved = unsavedFields[kind]?.filter((name) => name in value);
  if (!unsaved?.length) return value;
  const saved = { ...value };
  for (const name of unsaved) Reflect.deleteProperty(saved, name);
  return saved;
}
