/*
 * Turns what is known of a conversation into the handlers that a view can offer for it, with
 * undefined standing for what can't be done now. Calls and the assistant go to this conversation's
 * number on its line, while dialing takes whichever number was tapped.
 */
import { useMemo } from 'react';
import { contactFormCountry, prefilledNumber } from '@/presentation';
import { useVizezStore, useWorkspaceActions } from '@/workspace';
import type { ContactEntry } from './bar/barParts';
import type { ConversationDetails } from './useConversationDetails';

/** What can be begun from a conversation. What its line or the connection rules out is absent. */
export function useConversationActions(
  number: string,
  lineId: string,
  { activeLine, canCallFromLine, contact, isSaved, reachable }: ConversationDetails,
) {
  const workspace = useWorkspaceActions();
  const phone = useVizezStore();
  // Dialing another number asks only for a voice line. The connection and a reachable
  // correspondent count for onCall and onAssistant alone, through canCallFromLine.
  const hasVoice = Boolean(activeLine?.voice);
  const canBeSaved = reachable && !isSaved;

  return useMemo(() => {
    function addContact() {
      workspace.startContact();
      workspace.setContactNumber(prefilledNumber(number, contactFormCountry(phone.get())));
      workspace.open('add-contact');
    }

    function contactEntry(): ContactEntry | undefined {
      if (contact) return { saved: true, open: () => workspace.showContact(contact, lineId) };
      // A number that is saved without a contact of its own gets neither entry, since isSaved
      // already rules out adding it.
      return canBeSaved ? { saved: false, open: addContact } : undefined;
    }

    return {
      contact: contactEntry(),
      onCall: canCallFromLine ? () => void workspace.callContact(number, lineId) : undefined,
      onAssistant: canCallFromLine
        ? () => workspace.compose('assistant', number, lineId)
        : undefined,
      onDialNumber: hasVoice
        ? (tapped: string) => workspace.compose('dial', tapped, lineId)
        : undefined,
    };
  }, [canBeSaved, canCallFromLine, contact, hasVoice, lineId, number, phone, workspace]);
}
