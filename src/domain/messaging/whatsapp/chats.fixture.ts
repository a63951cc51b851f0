/*
 * Gives tests four parsed threads, each of a different kind, and a helper that turns a thrown
 * refusal into a string to compare.
 */
import { RemoteThreadId } from '../channelRecord';

export const ann = RemoteThreadId.parse({ kind: 'whatsapp-phone', id: '1555001@s.whatsapp.net' });
export const bob = RemoteThreadId.parse({ kind: 'whatsapp-lid', id: '2@lid' });
export const choir = RemoteThreadId.parse({ kind: 'whatsapp-group', id: '3@g.us' });
export const texter = RemoteThreadId.parse({ kind: 'carrier', id: '+12025550100' });

/** Why a rule refused, or "passed". */
export function outcome(rule: () => unknown): string {
  try {
    rule();
    return 'passed';
  } catch (error) {
    const { reason, name } = error as Error & { reason?: string };
    // An error without a reason, such as BridgeRuntimeUnauthorized, is reported by its name.
    return reason ?? name;
  }
}
