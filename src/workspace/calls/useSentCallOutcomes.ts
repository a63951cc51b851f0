import { useEffect, useEffectEvent } from 'react';
import type { SentCall } from '@/data';
import { formatVizezNumber, type SyncedCall } from '@/domain';
import { useStillShown } from '@/state';
import { showSnackbar } from '@/ui';
import { useComposeDrafts } from '../compose/ComposeDraftsProvider';
import { useVizezActions, useVizezState } from '../phone/VizezStateProvider';
import { useSettingSaveScope } from '../settings/settingSaveScope';
import { useWorkspaceActions } from '../view-model/workspaceStore';

/** Tells what became of the assistant's calls that the app was closed upon. */
export function useSentCallOutcomes(): void {
  const { settleSentCalls } = useVizezActions();
  const { askAssistant, openConversation } = useWorkspaceActions();
  const drafts = useComposeDrafts();
  const account = useSettingSaveScope();
  const stillShown = useStillShown();
  const scope = useVizezState((vizez) => vizez.callSurfaceScope);
  const hydrated = useVizezState((vizez) => vizez.hydrationState !== 'loading');

  /** False when the task found no room, as another brief is being written. */
  function tell({ destination, lineId, objective }: SentCall, call?: SyncedCall): boolean {
    if (!stillShown()) return false;
    const number = formatVizezNumber(destination);
    if (call) {
      // Left in the form, the same task would be given twice.
      drafts.taskGiven(objective);
      const onPress = () => openConversation(destination, lineId);
      const outcome = call.status === 'uncertain' ? 'may not have gone out' : 'went out';
      const message = `Your assistant’s call to ${number} ${outcome}.`;
      showSnackbar({ message, action: { label: 'Open', onPress, account } });
      return true;
    }
    drafts.returnTask(objective, destination);
    const isBack = drafts.store.get().brief === objective;
    const onPress = () => {
      askAssistant(destination, lineId);
      drafts.setBrief(objective);
    };
    const message = `Your assistant’s call to ${number} was not placed.`;
    // It would take the place of the other brief.
    showSnackbar({ message, ...(isBack && { action: { label: 'Open', onPress, account } }) });
    return isBack;
  }

  const settle = useEffectEvent(() => void settleSentCalls(tell));
  useEffect(() => {
    if (hydrated) settle();
  }, [hydrated, scope]);
}
