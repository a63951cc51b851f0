/*
 * Derives what the pages show from the compose draft and the workspace: the chosen mode, the
 * brief, the shareable context, the line setup and whether a call may start. Nothing is stored
 * here, so the selectors and hooks can be read in any order. `modeOf` and `sharedContext` are
 * plain functions, which lets the actions apply the same rules outside a render.
 */
import {
  assistantCallMode,
  assistantCallModes,
  assistantCallTerms,
  type AssistantCallTerms,
  cutText,
  isEmergencyNumber,
  sharedContextLimit,
  type WorkspaceLine,
} from '@/domain';
import {
  CHECKING_COMMAND,
  useComposeDraft,
  useWorkspaceShallow,
  type ComposeDraft,
} from '@/workspace';
import {
  type DialAvailability,
  EMERGENCY_MESSAGE,
  noVoiceMessage,
  OFFLINE_MESSAGE,
} from '../../dial/dialRules';
import { useCallCapture, useCallingLines, useRemoteCallState } from '../../dial/dialState';
import type { CallRecipient } from './recipient';

/**
 * Null in the draft means that no mode was chosen. It goes in as undefined, and
 * `assistantCallMode` settles which mode holds.
 */
export const modeOf = (draft: ComposeDraft) => assistantCallMode(draft.assistantMode ?? undefined);

/**
 * `sharesContext` says that there is a summary, even an empty one, and `includeContext` that its
 * switch is on. They are separate, so a summary can be on offer without being sent.
 */
function selectTask(draft: ComposeDraft) {
  const option = modeOf(draft);
  return {
    hasBrief: draft.brief.trim() !== '',
    mode: option.mode,
    option,
    modes: assistantCallModes,
    /** An earlier call's summary is on offer. */
    sharesContext: draft.followUpContext !== null,
    includeContext: draft.includeFollowUpContext,
  };
}

export const useAssistantTask = () => useComposeDraft(selectTask);

export const useBrief = () => useComposeDraft(({ brief }) => brief);

/** The earlier call's summary as far as it can be sent with this brief. */
export const sharedContext = ({ followUpContext }: ComposeDraft, brief: string) =>
  cutText(followUpContext ?? '', sharedContextLimit(brief));

export const useSharedContext = (brief: string) =>
  useComposeDraft((draft) => sharedContext(draft, brief));

type CallSetup = {
  /** Those that can call. */
  lines: WorkspaceLine[];
  /** The selected line, also one that can't. */
  line: WorkspaceLine | undefined;
  capture: boolean;
  recordAudio: boolean;
  terms: AssistantCallTerms;
};

/**
 * The terms are worked out anew from `recordAudio`, so they can't disagree with the setting
 * returned beside them.
 */
export function useCallSetup(): CallSetup {
  const { lines, selected: line } = useCallingLines();
  const { capture, recordAudio } = useCallCapture();
  return { lines, line, capture, recordAudio, terms: assistantCallTerms(recordAudio) };
}

export type CallReadiness = {
  ready: boolean;
  busy: boolean;
  /** What keeps the call from starting, where the form doesn't show it by itself. */
  reason: string | null;
  formError: string | null;
};

/**
 * A missing number or brief makes the call not ready without giving a reason. A call to this
 * number that is already under way blocks another: 'checking' gives a reason, and 'sending' shows
 * as busy.
 */
export function useCallReadiness({ typed, number }: CallRecipient): CallReadiness {
  const { option, hasBrief } = useAssistantTask();
  const { busy, formError, ...phone } = useWorkspaceShallow((workspace) => ({
    busy: workspace.busy,
    formError: workspace.formError,
    connected: workspace.vizez.connected,
    voice: Boolean(workspace.activeLine?.voice),
    lines: workspace.vizez.lines,
  }));
  const underWay = useRemoteCallState(number);
  const reason = underWay === 'checking' ? CHECKING_COMMAND : refusal(phone, typed);
  // Blank text doesn't count as a brief, and a mode that needs none is complete with the number
  // alone.
  const complete = number !== '' && (hasBrief || !option.needsBrief);
  return {
    ready: !busy && !underWay && !reason && complete,
    busy: busy || underWay === 'sending',
    reason,
    formError,
  };
}

type Phone = Pick<DialAvailability, 'connected' | 'lines'> & { voice: boolean };

/**
 * The order decides which message shows: offline first, then a line without voice, then an
 * emergency number. The last is tested on the text as typed, not on the E.164 number.
 */
function refusal({ connected, voice, lines }: Phone, typed: string) {
  if (!connected) return OFFLINE_MESSAGE;
  if (!voice) return noVoiceMessage(lines);
  return isEmergencyNumber(typed) ? `${EMERGENCY_MESSAGE}.` : null;
}
