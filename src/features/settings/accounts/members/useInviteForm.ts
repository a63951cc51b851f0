/*
 * Holds the state of the invitation form: the typed recipient, the role, the sending flag and the
 * error. Typing and choosing a suggestion both go through setRecipient, which also clears the last
 * error, and the suggestions are worked out again from the new text. Sending turns the text into a
 * final recipient, waits for onSend, then closes the sheet or announces the failure.
 */
import { useMemo, useState } from 'react';
import { announce } from '@/platform/announce';
import { haptics } from '@/platform/haptics';
import { countriesOf } from '@/presentation';
import { personalOf, usePageError, useVizezShallow, useVizezStore } from '@/workspace';
import {
  type InviteSuggestion,
  inviteSuggestions,
  plausibleRecipient,
  recipientToInvite,
} from './inviteRecipients';
import type { InviteRole } from './memberRows';

export type InviteHandlers = {
  /** Gives the sentence of a failure, or nothing. */
  onSend(recipient: string, role: InviteRole): Promise<string | undefined>;
  onClose(): void;
};

/** Lives as long as the sheet is on screen, so each opening starts empty. */
export function useInviteForm({ onSend, onClose }: InviteHandlers) {
  const { contacts, names } = useVizezShallow((vizez) => {
    const own = personalOf(vizez);
    return { contacts: own.contacts, names: own.names };
  });
  const phone = useVizezStore();
  const [recipient, storeRecipient] = useState('');
  const [role, setRole] = useState<InviteRole>('member');
  const [sending, setSending] = useState(false);
  const [error, setError] = usePageError();
  const suggestions = useMemo(
    () => inviteSuggestions(contacts, names, recipient),
    [contacts, names, recipient],
  );
  // Stays false while a send is under way, and send() checks it, so a second tap can't send the
  // invitation twice.
  const ready = plausibleRecipient(recipient) && !sending;

  function setRecipient(text: string) {
    storeRecipient(text);
    setError(undefined);
  }

  async function send() {
    if (!ready) return;
    setSending(true);
    // The countries are read from the store at the moment of sending, since nothing on screen
    // depends on them.
    const invited = recipientToInvite(recipient, countriesOf(personalOf(phone.get())));
    const failure = await onSend(invited, role);
    setSending(false);
    setError(failure, "The invitation couldn't be sent.");
    if (failure === undefined) onClose();
    else announce(failure);
  }

  function choose(suggestion: InviteSuggestion) {
    haptics.select();
    setRecipient(suggestion.recipient);
  }

  return {
    recipient,
    setRecipient,
    role,
    setRole,
    ready,
    send,
    sending,
    error,
    suggestions,
    choose,
  };
}
