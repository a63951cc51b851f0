import { useMemo } from 'react';
import { contactFormCountry, prefilledNumber } from '@/presentation';
import { useVizezActions, useVizezStore, useWorkspaceActions } from '@/workspace';
import type { ContactEntry } from './bar/barParts';
import type { ConversationDetails } from './useConversationDetails';

/** What can be begun from a conversation. What its line or the connection rules out is absent. */
export function useConversationActions(
  number: string,
  lineId: string,
  { activeLine, canCallFromLine, contact, isSaved, reachable }: ConversationDetails,
) {
  const workspace = useWorkspaceActions();
  const { setSelectedLineId } = useVizezActions();
  const phone = useVizezStore();
  const hasVoice = Boolean(activeLine?.voice);
  const canBeSaved = reachable && !isSaved;

  return useMemo(() => {
    function compose(sheet: 'assistant' | 'dial', destination: string) {
      setSelectedLineId(lineId);
      workspace.setDestination(destination);
      workspace.open(sheet);
    }

    function addContact() {
      workspace.startContact();
      workspace.setContactNumber(prefilledNumber(number, contactFormCountry(phone.get())));
      workspace.open('add-contact');
    }

    function contactEntry(): ContactEntry | undefined {
      if (contact) return { saved: true, open: () => workspace.showContact(contact, lineId) };
      return canBeSaved ? { saved: false, open: addContact } : undefined;
    }

    return {
      contact: contactEntry(),
      onCall: canCallFromLine ? () => void workspace.callContact(number, lineId) : undefined,
      onAssistant: canCallFromLine ? () => compose('assistant', number) : undefined,
      onDialNumber: hasVoice ? (tapped: string) => compose('dial', tapped) : undefined,
    };
  }, [
    canBeSaved,
    canCallFromLine,
    contact,
    hasVoice,
    lineId,
    number,
    phone,
    setSelectedLineId,
    workspace,
  ]);
}
