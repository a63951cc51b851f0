import { useWorkspaceActions, useWorkspaceShallow } from '@/workspace';
import { CallingLinePicker } from './CallingLinePicker';

/** Chooses the phone's selected line, among those that can do what the open sheet is for. */
export function LineSelector() {
  const picker = useWorkspaceShallow(({ lineSelector, vizez }) => ({
    ...lineSelector,
    value: vizez.selectedLineId,
  }));
  return <CallingLinePicker {...picker} onChange={useWorkspaceActions().chooseLine} />;
}
