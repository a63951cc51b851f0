import { useSettingSaveFeedback, useSettingsScope } from '@/features/settings-kit';
import { useVizezState } from '@/workspace';

export type QueueSave = ReturnType<typeof useSettingSaveFeedback>['save'];

/** One queue for a panel's saves. The panel rests while one runs. */
export function useSettingsSave(failure: string) {
  const { saving, save } = useSettingSaveFeedback(failure);
  const connected = useVizezState((vizez) => vizez.connected);
  return { saving, save, disabled: saving || !connected };
}

/** Whether the shown account's settings can be changed now, and what stands in the way. */
export function useSettingsAccess() {
  const scope = useSettingsScope();
  const connected = useVizezState((vizez) => vizez.connected);
  return { scope, connected, editable: connected && !scope.readOnly };
}
