/*
 * Turns what is tapped on a contact's card into calls on the workspace, the account's settings and
 * the device's contact editor. Reaching a contact takes one number, while groups, recording and
 * blocking change the whole set that numbersFor gives for on or off. The setting actions return
 * their save's promise, so a failure reaches the caller; saveToDevice catches its own and tells it
 * in a snackbar.
 */
import {
  changedNumbers,
  setGroupMembership,
  type CallRecordingSettings,
  type OwnerContactReplica,
} from '@/domain';
import { contactEditorMessage, openReviewedContactEditor } from '@/features/call-details';
import { vizezNative } from '@/native';
import { haptics } from '@/platform/haptics';
import { editRecordingList } from '@/presentation';
import { copyText, showSnackbar } from '@/ui';
import type { PersonalVizez, WorkspaceActions } from '@/workspace';

/** The ways to reach a contact: at their first number unless another is named. */
export function reachActions(
  workspace: WorkspaceActions,
  firstNumber: string | undefined,
  lineId: string,
) {
  // The default replaces undefined alone, so an empty number does nothing, as does a contact
  // without numbers.
  const reach =
    (act: (number: string, lineId: string) => unknown) =>
    (number = firstNumber) => {
      if (number) void act(number, lineId);
    };
  return {
    call: reach(workspace.callContact),
    message: reach(workspace.openConversation),
    ask: reach(workspace.askAssistant),
    copy: (text: string) => void copyText(text),
    openCall: workspace.showCall,
  };
}

/**
 * What the account's settings say about a contact, changed for all their numbers at once. A list from
 * before may hold more of them than are put on it now.
 */
export function settingActions(
  phone: () => PersonalVizez,
  contact: OwnerContactReplica,
  numbersFor: (on: boolean) => readonly string[],
  recordingMode: CallRecordingSettings['mode'],
) {
  // The phone is asked for at each action, not when the actions are made. Being async, they also
  // turn an error thrown by phone() into a rejection.
  return {
    setLanguage: async (language: string) =>
      phone().setContactLanguage(
        contact.id,
        contact.vizezNumber ?? contact.detail,
        language === 'default' ? null : language,
      ),
    setGroup: async (groupId: string, on: boolean) =>
      phone().updateContactGroups((groups) =>
        setGroupMembership(groups, groupId, numbersFor(on), on),
      ),
    setRecording: async (on: boolean) =>
      phone().updateCallRecording(editRecordingList(recordingMode, numbersFor(on), on)),
    // A caller may name the numbers to change instead of taking the whole set. The list's other
    // fields are kept.
    setCallsBlocked: async (on: boolean, changed = numbersFor(on)) =>
      phone().updateCallerBlockList((list) => ({
        ...list,
        numbers: changedNumbers(list.numbers, changed, on).toSorted(),
      })),
  };
}

export async function saveToDevice(name: string, number: string): Promise<void> {
  try {
    const outcome = await openReviewedContactEditor({ name, number }, (contact) =>
      vizezNative.openContactEditor(contact),
    );
    const message = contactEditorMessage(outcome);
    if (message) showSnackbar({ message });
  } catch {
    haptics.reject();
    showSnackbar({ message: "Couldn't open Contacts. Try again in a moment." });
  }
}
