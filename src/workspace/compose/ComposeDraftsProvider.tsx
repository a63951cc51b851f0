/*
 * Hands one set of compose drafts down the tree and derives from it what the dial pad shows.
 * Changes reach components through the store inside the drafts, not through the context value. The
 * dial hook combines the typed text with a country and the recording settings, and nothing derived
 * is written back.
 */
import { createContext, useContext, type PropsWithChildren } from 'react';
import { resolveCallAudio, type CallRecordingSettings } from '@/domain';
import { shallowEqual, useStore } from '@/state';
import { useVizezState } from '../phone/VizezStateProvider';
import { selectActiveLine } from '../phone/phoneSelectors';
import type { ComposeDraft, ComposeDrafts } from './composeDrafts';
import { callingCountries, destinationResult, formattedDestination } from './dialInput';

const DraftsContext = createContext<ComposeDrafts | null>(null);

export function ComposeDraftsProvider({
  drafts,
  children,
}: PropsWithChildren<{ drafts: ComposeDrafts }>) {
  return <DraftsContext value={drafts}>{children}</DraftsContext>;
}

export function useComposeDrafts(): ComposeDrafts {
  const drafts = useContext(DraftsContext);
  if (!drafts) throw new Error('ComposeDraftsProvider is required');
  return drafts;
}

/** The selector may build a new record each time. */
export function useComposeDraft<Slice>(selector: (draft: ComposeDraft) => Slice): Slice {
  return useStore(useComposeDrafts().store, selector, shallowEqual);
}

/**
 * Picks just what the dial pad needs. The new object is shallowly equal while these four values
 * stay the same, so writing a message doesn't render the dial pad again.
 */
const selectDialing = ({ destination, dialCountry, capture, recordAudio }: ComposeDraft) => ({
  destination,
  dialCountry,
  capture,
  recordAudio,
});

export function useDialDraft(defaultCountry: string, recording: CallRecordingSettings) {
  const draft = useComposeDraft(selectDialing);
  const { destination, capture } = draft;
  const dialCountry = draft.dialCountry ?? defaultCountry;
  const interpretedDestination = destinationResult(destination, dialCountry);
  // Without capture there is no recording, whatever was chosen. Otherwise an explicit true or
  // false wins, and only null falls through to the settings for the interpreted number.
  return {
    destination,
    dialCountry,
    capture,
    interpretedDestination,
    formattedDestination: formattedDestination(destination, dialCountry),
    dialCountryOption: callingCountries().find(({ code }) => code === dialCountry),
    recordAudio:
      capture &&
      (draft.recordAudio ?? resolveCallAudio(recording, interpretedDestination.number).recordAudio),
  };
}

/** The dial draft for the selected line. */
export function useWorkspaceDialDraft() {
  // Without an active line the default country is an empty string.
  return useDialDraft(
    useVizezState((vizez) => selectActiveLine(vizez)?.country ?? ''),
    useVizezState((vizez) => vizez.callRecording),
  );
}
