/*
 * Runs the form for a new text: it reads the shared draft, checks whether the selected line can
 * text the recipient, and sends. The words are first put into their conversation under an id,
 * which the delivery then uses. Its outcome decides whether the form is left, keeps the text with
 * an error, or is passed over for a snackbar. As the form may be closed or changed meanwhile, a
 * ref holds the message it still waits for.
 */
import { useEffect, useRef } from 'react';
import { plainError, resolveContactNumber } from '@/domain';
import { conversationKey } from '@/presentation';
import { showSnackbar } from '@/ui';
import {
  selectActiveLine,
  useComposeDraft,
  useComposeDrafts,
  useInboxActions,
  useSettingSaveScope,
  useVizezActions,
  useVizezState,
  useVizezStore,
  useWorkspaceActions,
  useWorkspaceSelector,
} from '@/workspace';
import { useSmsReplyAvailability } from './reply/useSmsReplyAvailability';
import { useSentTextDelivery } from './useSentTextDelivery';

const TYPING_PAUSE_MS = 300;

/** A first text to any number, from the selected line. */
export function useNewMessage() {
  const { checkSmsReply } = useVizezActions();
  const { setBusy, setFormError, close, navigate, openConversation } = useWorkspaceActions();
  const { store, setDestination, setMessage, messageSent } = useComposeDrafts();
  const { sendWords, dropSent, finishSending } = useInboxActions();
  const account = useSettingSaveScope();
  const deliver = useSentTextDelivery();
  const { destination, message } = useComposeDraft((draft) => draft);
  const busy = useWorkspaceSelector((workspace) => workspace.busy);
  const line = useVizezState(selectActiveLine);
  const recipientOf = (text: string) => resolveContactNumber(text, line?.country);
  const availability = useSmsReplyAvailability({
    lineId: line?.id,
    to: recipientOf(destination),
    check: checkSmsReply,
    messages: useVizezState((vizez) => vizez.messages),
    debounceMs: TYPING_PAUSE_MS,
  });
  const disabled = availability.blocked || busy || !message.trim() || !destination.trim();

  const phone = useVizezStore();

  // Why a text was refused says nothing of another one.
  useEffect(() => setFormError(null), [destination, line?.id, message, setFormError]);

  /** The text that the open form is waiting for. */
  const awaited = useRef<string>(undefined);
  // Closed, the form has no part in it any more: opened anew, it is for another text.
  useEffect(
    () => () => {
      // A form closed during a send gives up the sent words at once. With the ref cleared, a later
      // outcome neither navigates nor sets an error in the form.
      if (awaited.current) messageSent(awaited.current);
      awaited.current = undefined;
    },
    [messageSent],
  );

  async function send() {
    if (disabled) return;
    const lineId = line?.id ?? '';
    const number = recipientOf(destination) ?? destination;
    const name = phone.get().names.of(destination, line)?.name || destination;
    const sent = sendWords(conversationKey(lineId, number), message);
    const open = () => openConversation(number, lineId);
    // Compares numbers and not spellings, both read with the line of the press: under a US line,
    // "773 555 0164" and "+17735550164" are the same recipient.
    const isMeant = () => recipientOf(store.get().destination) === recipientOf(destination);
    const isAwaited = () => awaited.current === message && isMeant();
    /** Gives whether nothing else is being written in the form. */
    function leaveForm(): boolean {
      if (!isAwaited()) return false;
      awaited.current = undefined;
      messageSent(message);
      // Read after messageSent, so that only words typed since the press count. They keep the form
      // open.
      return !store.get().message;
    }

    // Busy is given back once only. After onLost the form can send again, and a second
    // setBusy(false) from here would end the wait of that newer text.
    let waiting = true;
    function stopWaiting() {
      if (waiting) setBusy(false);
      waiting = false;
    }

    awaited.current = message;
    setBusy(true);
    setFormError(null);
    const failure = await deliver(
      sent,
      { number: destination, lineId, name },
      {
        // Its conversation tells what becomes of it.
        onLost() {
          stopWaiting();
          if (leaveForm()) open();
        },
      },
    );
    stopWaiting();
    if (!failure) {
      finishSending(sent.id, 'sent');
      // Gives false if onLost has already left the form, so the conversation opened there isn't
      // navigated away from.
      if (!leaveForm()) return;
      close();
      navigate('Inbox');
    } else if (isAwaited()) {
      awaited.current = undefined;
      // The words are still in the form, so their copy in the conversation goes. Otherwise they
      // would stand in both.
      dropSent(sent.id);
      setFormError(plainError(failure.error, "Couldn't save that. Try again in a moment."));
    } else {
      // The form is closed or holds something else by now. The text stays in its conversation with
      // its outcome, and the snackbar leads there.
      finishSending(sent.id, failure.outcome);
      const action = { label: 'Open', onPress: open, account };
      showSnackbar({ message: failure.elsewhere, action });
    }
  }

  // Asks the store and not the last render, so it is right even before the form is drawn anew.
  const readMessage = () => store.get().message;
  const fields = { destination, setDestination, message, readMessage, setMessage };
  return { ...fields, line, availability, busy, disabled, send };
}
