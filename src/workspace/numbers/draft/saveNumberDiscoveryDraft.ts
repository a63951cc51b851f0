/*
 * Puts new number choices on screen before they are saved, and takes them back if the save fails.
 * The account can change while the save runs, so ownership is tested again before anything more is
 * shown or a sync is requested.
 */
import { emptyNumberDiscoveryDraft, type NumberDiscoveryDraft } from '@/domain';
import { shareStructure } from '@/state';
import type { NumberContext } from '../numberContext';
import { ownsLocalDraft } from './localNumberDiscovery';

/** Shows the choices at once and saves them on the device. The service hears of them later. */
export async function saveNumberDiscoveryDraft(
  context: NumberContext,
  draft: NumberDiscoveryDraft,
  requestDraftSync: () => void,
): Promise<void> {
  const { session, workspace, numbers } = context;
  if (!session.accountHydrated || !workspace.workspaceIdentity) {
    throw new Error('Your account is still loading. Try saving this choice again.');
  }
  const holder = numbers.local.current();
  // Refuses a missing holder as well, since its account id then reads as undefined.
  if (holder?.accountId !== session.account.id) {
    throw new Error('Your number choices are still loading.');
  }
  const isOwned = () => ownsLocalDraft(numbers.local, holder, session.currentAccountId.current);

  showDraft(context, draft);
  try {
    await holder.coordinator.save(draft);
  } catch (failure) {
    // Goes back to what the coordinator holds, or to an empty draft if it has no record.
    const kept = holder.coordinator.snapshot()?.draft ?? emptyNumberDiscoveryDraft();
    if (isOwned()) showDraft(context, kept);
    throw failure;
  }
  if (!isOwned()) return;
  numbers.setPendingSync(true);
  requestDraftSync();
}

export function showDraft({ workspace }: NumberContext, draft: NumberDiscoveryDraft): void {
  workspace.setters.setData((data) => {
    // An unchanged draft gives back the same `data` object, so nothing looks updated.
    const shown = shareStructure(data.numberDiscoveryDraft, draft);
    return shown === data.numberDiscoveryDraft ? data : { ...data, numberDiscoveryDraft: shown };
  });
}
