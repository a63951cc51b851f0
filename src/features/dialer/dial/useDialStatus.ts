import { formatVizezNumber, isEmergencyNumber, isSystemDialerNumber } from '@/domain';
import { useStore } from '@/state';
import { useComposeDraft, useVizezState, useWorkspaceSelector } from '@/workspace';
import { usePadScope } from './DialPadScope';
import { textToCall } from './dialRules';
import { useDialAvailability, useDialNumber } from './dialState';

export type DialStatus =
  | { kind: 'emergency' | 'add'; number: string }
  /** "microphone" can be mended in the app's settings alone. */
  | { kind: 'unavailable' | 'error' | 'microphone'; message: string }
  /** Without an id where several people share the number. */
  | { kind: 'contact'; id?: string; name: string }
  | { kind: 'none' };

/** What the line under the number says. A text that is no number yet draws no remark. */
export function useDialStatus(showFormError: boolean): DialStatus {
  const attempted = useStore(usePadScope().attempted);
  const { destination, number } = useDialNumber();
  const called = useComposeDraft(textToCall);
  const { unavailable } = useDialAvailability();
  const formError = useWorkspaceSelector((workspace) => workspace.formError);
  const ofMicrophone = useWorkspaceSelector(
    (workspace) => workspace.formError === workspace.microphoneRefusal,
  );
  const saved = useSavedPerson(number);

  if (isEmergencyNumber(called)) return { kind: 'emergency', number: called.trim() };
  // The phone calls it all the same, and nobody in need is to read otherwise.
  if (unavailable && !isSystemDialerNumber(destination)) {
    return { kind: 'unavailable', message: unavailable };
  }
  if (showFormError && formError && attempted === destination) {
    return { kind: ofMicrophone ? 'microphone' : 'error', message: formError };
  }
  if (saved) {
    const name = saved.name || formatVizezNumber(number);
    return { kind: 'contact', id: saved.contact?.id, name };
  }
  return number ? { kind: 'add', number } : { kind: 'none' };
}

/** Whoever is saved under a whole number. */
export const useSavedPerson = (number: string) =>
  useVizezState(({ names }) => (number ? names.of(number) : undefined));
