/*
 * Changes the shared view state and then lets the bridge or the router move to the page. Every way
 * into a conversation ends in `openConversation`, which also closes the open sheet.
 */
import { router } from 'expo-router';
import { normalizeConversationNumber, type OwnerContactReplica, type SyncedCall } from '@/domain';
import { callReturnPreservesForm } from '../navigation/callReturnPreservesForm';
import type { SheetActions } from './sheetActions';
import type { ViewContext } from './viewState';

export type NavigationActions = ReturnType<typeof navigationActions>;

export function navigationActions(context: ViewContext, { close }: SheetActions) {
  const { vizez, bridge, state, change, scroll, path } = context;

  // The default stands in for undefined only. An empty line id goes nowhere and leaves the sheet
  // open. `close` may select an earlier line again, but `lineId` is settled by then.
  function openConversation(number: string, lineId = vizez.selectedLineId, callId?: string) {
    if (!lineId) return;
    close();
    bridge.conversation(normalizeConversationNumber(number), lineId, callId);
  }

  function showContact(contact: OwnerContactReplica, lineId?: string) {
    change({ selectedContact: contact });
    bridge.contact(contact.id, lineId);
  }

  return {
    navigate(section: string) {
      change({ tab: section, notice: null });
      // The bridge pushes this page: after a purchase made on it, back would lead to its twin.
      if (section !== 'Numbers' || path !== '/numbers') bridge.navigate(section);
      vizez.clearError();
      scroll.current?.scrollToOffset({ offset: 0, animated: false });
    },
    openConversation,
    /** After a call. It never takes the owner out of something they are filling in. */
    returnToCallConversation(number: string, lineId?: string, callId?: string) {
      // The sheets are read when the call ends, not when these actions were built.
      const { sheet, sheetRoute } = state.get();
      if (sheet || sheetRoute || callReturnPreservesForm(path)) return;
      openConversation(number, lineId, callId);
    },
    showCall: (call: Pick<SyncedCall, 'id' | 'destination' | 'lineId'>) =>
      openConversation(call.destination, call.lineId, call.id),
    showContact,
    showContactById(id: string, lineId?: string) {
      const contact = vizez.contacts.find((one) => one.id === id);
      if (contact) showContact(contact, lineId);
    },
    /** From a contact's details. */
    openRules() {
      // Another sheet stays open under the rules.
      if (state.get().sheet === 'contact') close();
      router.push('/rules');
    },
  };
}
