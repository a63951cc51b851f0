import { useMemo } from 'react';
import { assistantCallMode, assistantCallRequest, type AssistantCallMode } from '@/domain';
import { haptics } from '@/platform/haptics';
import {
  placedCallNotices,
  useComposeDrafts,
  useWorkspaceActions,
  type ComposeDrafts,
  type WorkspaceActions,
} from '@/workspace';
import { callChoices } from '../../dial/callChoices';
import { modeOf, sharedContext } from './taskState';

export type AssistantCallOutcome = {
  /** It makes the call. Else the owner talks. */
  assistant: boolean;
  /** The call has ended before its placing could be told. */
  over?: boolean;
  /** The owner has gone on to something else meanwhile. */
  left?: boolean;
};

export type AssistantCallActions = ReturnType<typeof assistantCallActions>;

export function useAssistantCallActions(): AssistantCallActions {
  const drafts = useComposeDrafts();
  const workspace = useWorkspaceActions();
  return useMemo(() => assistantCallActions(drafts, workspace), [drafts, workspace]);
}

/** Whether a mode stands on the call's transcript. */
export function needsCapture(mode: AssistantCallMode['mode']): boolean {
  const request = assistantCallRequest(mode, '');
  return request !== undefined && 'capture' in request;
}

/**
 * Readies the draft for a call in this mode, and gives the assistant's objective, if it gets one.
 * Nothing while a brief is missing.
 */
export function prepareTask(drafts: ComposeDrafts, mode: AssistantCallMode['mode'], brief: string) {
  const draft = drafts.store.get();
  const context = draft.includeFollowUpContext ? sharedContext(draft, brief) : undefined;
  const request = assistantCallRequest(mode, brief, context);
  if (!request || 'objective' in request) return request;
  drafts.setCapture(true);
  return { objective: undefined };
}

function assistantCallActions(drafts: ComposeDrafts, workspace: WorkspaceActions) {
  const draft = drafts.store.get;
  const tell = ({ assistant, over }: AssistantCallOutcome) =>
    workspace.setNotice(placedCallNotices[over ? 'over' : assistant ? 'assistant' : 'plain']);
  return {
    ...callChoices(drafts, workspace),
    setBrief: drafts.setBrief,
    currentBrief: () => draft().brief,
    needsBrief: () => modeOf(draft()).needsBrief,
    setDestination: drafts.retargetTask,
    chooseNumber(number: string) {
      haptics.select();
      drafts.retargetTask(number);
    },
    chooseMode(mode: AssistantCallMode['mode'], silent = false) {
      if (assistantCallMode(mode).mode !== mode || modeOf(draft()).mode === mode) return;
      if (!silent) haptics.select();
      drafts.setAssistantMode(mode);
      if (needsCapture(mode)) drafts.setCapture(true);
    },
    setIncludeContext: drafts.setIncludeFollowUpContext,
    setContext: drafts.setFollowUpContext,

    /** Gives nothing when no call was placed; the draft is then kept, and the form error says why. */
    async place(): Promise<AssistantCallOutcome | null> {
      const sent = draft();
      const task = prepareTask(drafts, modeOf(sent).mode, sent.brief);
      const placed = task && (await workspace.submitCall(task.objective));
      if (!placed) return null;
      // Another brief may have been begun meanwhile.
      if (draft().brief === sent.brief) {
        drafts.setBrief('');
        drafts.setAssistantMode(null);
      }
      return {
        assistant: task.objective !== undefined,
        ...(placed.over && { over: true }),
        ...(!placed.inFront && { left: true }),
      };
    },
    tell,
    finish(outcome: AssistantCallOutcome, keepOpen = false, then?: () => void) {
      if (!keepOpen) workspace.close();
      workspace.setCallMinimized(false);
      if (then) then();
      else workspace.navigate('Inbox');
      // Last, because navigating clears the notice.
      tell(outcome);
    },
    close: workspace.close,
    /** From the keypad. An empty one leads back to a task that was left unfinished. */
    begin() {
      if (!draft().destination) drafts.startFreshTask();
      drafts.startTask();
      workspace.setFormError(null);
      workspace.setNotice(null);
    },
  };
}
