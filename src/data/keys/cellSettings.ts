import { CellularForwardingStatus, decode, parsedJson } from '@/domain';
import { createScopeForgetting } from '../storage/scopeForgetting';
import { workspaceCacheStore } from '../storage/workspaceCacheStore';

const settingsKey = (identity: string) => `vizez_cell_settings_${identity}`;

const forgetting = createScopeForgetting();

/**
 * The owner's cell as the service last told of it, for whoever can't wait for its answer. An app
 * that has just started has no identity yet, and nothing is kept without one.
 */
export async function readCellSettings(
  identity: string,
): Promise<CellularForwardingStatus | undefined> {
  if (!identity) return undefined;
  await forgetting.settled(identity);
  forgetting.admit(identity);
  const text = await workspaceCacheStore.getItem(settingsKey(identity));
  return decode(CellularForwardingStatus, parsedJson(text ?? ''));
}

/** Without the code that was asked for: nobody waits for it the next time. */
export async function keepCellSettings(
  identity: string,
  status: CellularForwardingStatus,
): Promise<void> {
  if (!identity || forgetting.refused(identity)) return;
  const kept: CellularForwardingStatus = { ...status, verification: null };
  await workspaceCacheStore.setItem(settingsKey(identity), JSON.stringify(kept));
}

export const forgetCellSettings = forgetting.forget;

export function isAccountCellSettingsKey(_accountId: string, identity: string) {
  return (key: string): boolean => key === settingsKey(identity);
}
