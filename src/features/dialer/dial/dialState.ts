import { useMemo } from 'react';
import { isEmergencyNumber } from '@/domain';
import { remoteCallCommand } from '@/voice';
import {
  selectActiveLine,
  useCommandState,
  useComposeDraft,
  useVizezState,
  useWorkspaceDialDraft,
  useWorkspaceSelector,
  useWorkspaceShallow,
  type VizezModel,
} from '@/workspace';
import {
  availabilityMessage,
  callKeyState,
  lastDialledByLine,
  textToCall,
  whoCalls,
} from './dialRules';

/** `selected` may be a line that can't call, and is then not among `lines`. */
export function useCallingLines() {
  const all = useVizezState((vizez) => vizez.lines);
  return {
    lines: useMemo(() => all.filter(({ voice }) => voice), [all]),
    selected: useVizezState(selectActiveLine),
  };
}

export const useHasDigits = () => useComposeDraft(({ destination }) => destination !== '');

export const useIsEmergency = () =>
  useComposeDraft((draft) => isEmergencyNumber(textToCall(draft)));

/** `number` is the E.164 form, empty while there is none; `error` then says why. */
export function useDialNumber() {
  const draft = useWorkspaceDialDraft();
  return {
    destination: draft.destination,
    country: draft.dialCountry,
    formatted: draft.formattedDestination,
    ...draft.interpretedDestination,
  };
}

/** Reads no digits, so that typing doesn't draw the line's menu. */
export function useDialCountry(): string {
  const chosen = useComposeDraft(({ dialCountry }) => dialCountry);
  const ofLine = useVizezState((vizez) => selectActiveLine(vizez)?.country);
  return chosen ?? ofLine ?? '';
}

export function useCallCapture() {
  const { capture, recordAudio } = useWorkspaceDialDraft();
  return { capture, recordAudio };
}

export function useDialAvailability() {
  return useWorkspaceShallow(({ vizez, activeLine: line, busy }) => ({
    unavailable: availabilityMessage({
      activeCall: Boolean(vizez.activeCall),
      endUnconfirmed: Boolean(vizez.activeCall?.endUnconfirmed),
      connected: vizez.connected,
      line,
      lines: vizez.lines,
    }),
    busy,
    line,
  }));
}

/** Whether a call from the selected line to this number, which needs no phone, is being placed or checked. */
export function useRemoteCallState(destination: string) {
  const lineId = useVizezState((vizez) => selectActiveLine(vizez)?.id) ?? '';
  return useCommandState(remoteCallCommand({ lineId, destination }));
}

/** Weak, so that the calls of an account that has left are not kept here. */
const dialledTables = new WeakMap<VizezModel['calls'], ReturnType<typeof lastDialledByLine>>();

function selectLastDialled({ calls, selectedLineId }: VizezModel): string {
  const table = dialledTables.get(calls) ?? lastDialledByLine(calls);
  dialledTables.set(calls, table);
  return table.get(selectedLineId ?? '')?.destination ?? '';
}

export function useCallKeyState() {
  const { busy, unavailable } = useDialAvailability();
  return callKeyState({
    busy,
    unavailable,
    caller: useComposeDraft((draft) => whoCalls(textToCall(draft))),
    lastDialled: useVizezState(selectLastDialled),
  });
}

/** A call fills the screen. No sheet of the dialer may lie over it. */
export const useCallInFront = () =>
  useWorkspaceSelector(({ vizez, callMinimized }) => Boolean(vizez.activeCall) && !callMinimized);
