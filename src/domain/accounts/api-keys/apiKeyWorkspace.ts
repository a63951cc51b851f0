// Only a service runs this, never the app.

import { presentFields } from '../../base/presentFields';
import type { LiveCallRecord } from '../../calls/callRecord';
import type { CallerBlockList } from '../../contacts/callerBlockList';
import type { MessageRecord } from '../../messaging/messageRecord';
import type { WorkspaceInventoryLine } from '../workspaces/directoryRecords';
import {
  type ApiKeyGrant,
  apiKeyReadsCall,
  apiKeyReadsMessage,
  apiKeyHoldsAny,
} from './apiKeyRights';

/** What of the service's workspace answer a key can get to see. */
type WorkspaceForKeys = {
  mode: unknown;
  ownerAccountId: string;
  serviceIssue?: string;
  lines: readonly WorkspaceInventoryLine[];
  calls: readonly LiveCallRecord[];
  messages: readonly MessageRecord[];
  callerBlockList: CallerBlockList;
};

export type ApiKeyWorkspace = Pick<WorkspaceForKeys, 'mode' | 'ownerAccountId' | 'serviceIssue'> & {
  lines: WorkspaceInventoryLine[];
  /**
   * Absent when the key holds no scope for the list; empty when it holds one but no record passes
   * the filter. The same goes for `messages`.
   */
  calls?: LiveCallRecord[];
  messages?: MessageRecord[];
};

/**
 * Builds a new answer from named fields, so a field added to the workspace or to a line stays
 * hidden from keys until it is listed here. The scopes decide whether a list appears, and the
 * rights functions then decide on its entries: "calls:write" brings the list of calls, but the
 * filter leaves just those the key started.
 */
export function apiKeyWorkspace(workspace: WorkspaceForKeys, key: ApiKeyGrant): ApiKeyWorkspace {
  const { calls, messages, callerBlockList } = workspace;
  // A scope check that fails spreads false, which adds no property at all.
  return {
    ...presentFields(workspace, ['mode', 'ownerAccountId', 'serviceIssue']),
    lines: workspace.lines.map((line) =>
      presentFields(line, [
        'id',
        'number',
        'label',
        'country',
        'voice',
        'sms',
        'inbound',
        'provider',
        'providerRef',
        'status',
      ]),
    ),
    ...(apiKeyHoldsAny(key, ['calls:read', 'calls:write', 'inbound:read']) && {
      calls: calls.filter((call) => apiKeyReadsCall(key, call)),
    }),
    ...(apiKeyHoldsAny(key, ['messages:read', 'inbound:read']) && {
      messages: messages.filter((message) => apiKeyReadsMessage(key, message, callerBlockList)),
    }),
  };
}
