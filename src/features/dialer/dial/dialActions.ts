/*
 * Turns the presses on a pad into changes of the shared draft and into calls. Text is read from
 * the draft at the moment of the press, so the actions needn't be rebuilt as digits change. A call
 * goes one of two ways: to the phone's own dialer for numbers that it has to call, or through the
 * workspace, with the draft given back if no call comes of it. Both ways wait for an answer, so
 * what is needed afterwards is taken before the wait.
 */
import { isEmergencyNumber, isSystemDialerNumber } from '@/domain';
import { announce } from '@/platform/announce';
import { readClipboard, writeClipboard } from '@/platform/clipboard';
import { haptics } from '@/platform/haptics';
import { contactFormCountry, prefilledNumber } from '@/presentation';
import type { ReadableStore } from '@/state';
import { showSnackbar } from '@/ui';
import {
  openInSystemDialer,
  type ComposeDrafts,
  type VizezModel,
  type WorkspaceActions,
} from '@/workspace';
import { callChoices } from './callChoices';
import { dialableText, textToCall } from './dialRules';

type DialContext = {
  drafts: ComposeDrafts;
  workspace: WorkspaceActions;
  vizez: ReadableStore<VizezModel>;
  onAttempt(destination: string): void;
  onPlaced(): void;
};

export type DialActions = ReturnType<typeof dialActions>;

export function dialActions({ drafts, workspace, vizez, onAttempt, onPlaced }: DialContext) {
  // A function and not a value, because this object outlives many key presses and would otherwise
  // call the text it was created with.
  const typed = () => textToCall(drafts.store.get());

  /** The workspace reads number, country and capture from the draft itself. */
  async function attempt(delivery?: 'cellular') {
    // Reported before the wait, so that an error arriving later is tied to the text that was tried
    // and not to what has been typed since.
    onAttempt(typed());
    haptics.select();
    // Returns the way back. It is used only if the call isn't placed; after a success the draft
    // stays as the call left it.
    const giveBack = drafts.callFromKeypad();
    if (await workspace.startCallFromSheet(undefined, delivery)) return onPlaced();
    giveBack();
    haptics.reject();
  }

  async function callOnPhone(number: string) {
    haptics.select();
    // Read before the wait, as the draft may change while the other dialer opens. `placed` then
    // gets the text that stood there at the press.
    const { destination } = drafts.store.get();
    // Gives a message when the dialer could not be opened, and nothing on success.
    const refusal = await openInSystemDialer(number);
    if (refusal) showSnackbar({ message: refusal });
    else drafts.placed(destination);
  }

  return {
    ...callChoices(drafts, workspace),
    type: (key: string) => drafts.typeOnKeypad((text) => text + key),
    // A long press on 0 may already have typed its zero. With `replaceZero`, "0" becomes "+" and
    // "440" becomes "44+"; without it, "0" becomes "0+". Only one zero at the very end is taken
    // away.
    plus(replaceZero: boolean) {
      haptics.longPress();
      drafts.typeOnKeypad((text) => `${replaceZero ? text.replace(/0$/, '') : text}+`);
    },
    deleteLast: () => drafts.typeOnKeypad((text) => text.slice(0, -1)),
    async paste() {
      // A clipboard that can't be read counts as an empty one. Text without any dialable key ends
      // the same way, and the draft stays as it was.
      const text = dialableText(await readClipboard().catch(() => ''));
      if (!text) return;
      haptics.select();
      drafts.pasteOnKeypad(text);
    },
    async copy() {
      const { destination } = drafts.store.get();
      if (destination) await writeClipboard(destination, false).catch(() => haptics.reject());
    },
    chooseCountry(code: string) {
      haptics.select();
      drafts.setDialCountry(code);
    },
    openContact: (id: string) => workspace.showContactById(id),
    addContact(number: string) {
      drafts.startContact();
      drafts.setContactNumber(prefilledNumber(number, contactFormCountry(vizez.get())));
      workspace.open('add-contact');
    },
    emergency: callOnPhone,
    /** With nothing typed it only brings back the last number; a second press calls it. */
    async call(lastDialled: string) {
      // Asked first, because these numbers go to the phone itself and must not depend on the
      // workspace's connection or line.
      if (isSystemDialerNumber(typed())) return callOnPhone(typed());
      if (typed().trim()) return attempt();
      if (!lastDialled) return;
      haptics.select();
      drafts.setDestination(lastDialled);
      // The digits appear without a key having been typed, so they are also spoken for those who
      // don't see the field.
      announce(lastDialled);
    },
    callThroughCell: () => attempt('cellular'),
    ask(openTask = () => workspace.open('assistant')) {
      // An emergency number isn't handed to the assistant: the press ends before the attempt is
      // recorded or the task opened.
      if (isEmergencyNumber(typed())) return;
      // A refusal of the assistant's call may come once the owner has gone back to the pad.
      onAttempt(typed());
      openTask();
    },
  };
}
