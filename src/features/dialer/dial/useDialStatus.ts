import { useMemo } from 'react';
import { isEmergencyNumber } from '@/domain';
import { namingContactForLine } from '@/presentation';
import { useStore } from '@/state';
import { selectActiveLine, useVizezState, useWorkspaceSelector } from '@/workspace';
import { usePadScope } from './DialPadScope';
import { useDialAvailability, useDialNumber } from './dialState';

export type DialStatus =
  | { kind: 'emergency' | 'add'; number: string }
  | { kind: 'unavailable' | 'error'; message: string }
  | { kind: 'contact'; id: string; name: string }
  | { kind: 'none' };

/** What the line under the number says. A text that is no number yet draws no remark. */
export function useDialStatus(showFormError: boolean): DialStatus {
  const attempted = useStore(usePadScope().attempted);
  const { destination, number } = useDialNumber();
  const { unavailable } = useDialAvailability();
  const formError = useWorkspaceSelector((workspace) => workspace.formError);
  const contact = useContactWith(number);

  if (isEmergencyNumber(destination)) return { kind: 'emergency', number: destination.trim() };
  if (unavailable) return { kind: 'unavailable', message: unavailable };
  if (showFormError && formError && attempted === destination) {
    return { kind: 'error', message: formError };
  }
  if (contact) return { kind: 'contact', id: contact.id, name: contact.name };
  return number ? { kind: 'add', number } : { kind: 'none' };
}

/** The saved contact that the number is named after, as the selected line reads it. */
export function useContactWith(number: string) {
  const contacts = useVizezState((vizez) => vizez.contacts);
  const line = useVizezState(selectActiveLine);
  return useMemo(
    () => (number ? namingContactForLine(contacts, number, line) : undefined),
    [contacts, line, number],
  );
}
