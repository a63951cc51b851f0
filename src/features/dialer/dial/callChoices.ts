import { haptics } from '@/platform/haptics';
import type { ComposeDrafts, WorkspaceActions } from '@/workspace';

export type CallChoices = ReturnType<typeof callChoices>;

/** What shapes a call before it is placed, on the keypad and on the assistant's pages alike. */
export function callChoices(drafts: ComposeDrafts, workspace: WorkspaceActions) {
  return {
    chooseLine(lineId: string, silent = false) {
      if (!silent) haptics.select();
      workspace.chooseLine(lineId);
    },
    /** The recording settings decide again. */
    setCapture(on: boolean) {
      drafts.setCapture(on);
      drafts.setRecordAudio(null);
    },
    /** There is no recording without a transcript. */
    setRecordAudio(on: boolean) {
      if (on) drafts.setCapture(true);
      drafts.setRecordAudio(on);
    },
  };
}
