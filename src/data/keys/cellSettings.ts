import { CellularForwardingStatus, decode, knownCell, parsedJson } from '@/domain';
import { createStore, useStore } from '@/state';
import { knownAccountWorkspaceIdentity } from '../storage/accountWorkspaceIdentity';
import { createScopeForgetting } from '../storage/scopeForgetting';
import { workspaceCacheStore } from '../storage/workspaceCacheStore';

const settingsKey = (identity: string) => `vizez_cell_settings_${identity}`;

const forgetting = createScopeForgetting();

/** The cells' numbers by identity, once they were read or kept. */
const cells = createStore<ReadonlyMap<string, string | undefined>>(new Map());

function showCell(identity: string, status: CellularForwardingStatus | undefined): void {
  cells.set((shown) => new Map(shown).set(identity, status && knownCell(status)?.number));
}

/** The number of the cell that the account's owner has proven to hold. */
export function useVerifiedCell(accountId: string): string | undefined {
  return useStore(cells, (shown) => shown.get(knownAccountWorkspaceIdentity(accountId) ?? ''));
}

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
  const status = decode(CellularForwardingStatus, parsedJson(text ?? ''));
  // What was kept during the reading is newer.
  if (!cells.get().has(identity)) showCell(identity, status);
  return status;
}

/** Without the code that was asked for: nobody waits for it the next time. */
export async function keepCellSettings(
  identity: string,
  status: CellularForwardingStatus,
): Promise<void> {
  if (!identity || forgetting.refused(identity)) return;
  showCell(identity, status);
  const kept: CellularForwardingStatus = { ...status, verification: null };
  await workspaceCacheStore.setItem(settingsKey(identity), JSON.stringify(kept));
}

export const forgetCellSettings: typeof forgetting.forget = (accountId, identity, deleted) => {
  cells.set((shown) => new Map([...shown].filter(([key]) => key !== identity)));
  return forgetting.forget(accountId, identity, deleted);
};

export function isAccountCellSettingsKey(_accountId: string, identity: string) {
  return (key: string): boolean => key === settingsKey(identity);
}
