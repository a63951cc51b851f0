import { plainError, resolveContactNumber } from '@/domain';
import { accountNames } from '@/presentation';
import { useStillShown } from '@/state';
import { showSnackbar } from '@/ui';
import {
  selectActiveLine,
  useComposeDraft,
  useComposeDrafts,
  useVizezActions,
  useVizezState,
  useVizezStore,
  useWorkspaceActions,
  useWorkspaceSelector,
} from '@/workspace';
import { useSmsReplyAvailability } from './reply/useSmsReplyAvailability';
import { toldElsewhere } from './toldElsewhere';

const TYPING_PAUSE_MS = 300;

/** A first text to any number, from the selected line. */
export function useNewMessage() {
  const { checkSmsReply, sendMessage } = useVizezActions();
  const { setBusy, setFormError, close, navigate } = useWorkspaceActions();
  const { store, setDestination, setMessage, messageRevision } = useComposeDrafts();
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

  const stillShown = useStillShown();
  const phone = useVizezStore();

  async function send() {
    if (disabled) return;
    setBusy(true);
    setFormError(null);
    const names = accountNames(phone.get());
    try {
      const revision = messageRevision();
      await sendMessage(destination, message, undefined, false, revision);
      // The owner may have typed on, or begun another text, while this one was on its way. Opened
      // anew, the sheet has no number, and still holds the text that has now been sent.
      const draft = store.get();
      const isMeant = recipientOf(draft.destination) === recipientOf(destination);
      if (stillShown() && !isMeant) return;
      const sent = draft.message.startsWith(message) ? message.length : 0;
      const typedSince = draft.message.slice(sent).trimStart();
      setMessage(typedSince);
      if (typedSince || !stillShown()) return;
      close();
      navigate('Inbox');
    } catch (error) {
      const failure = plainError(error, "Couldn't save that. Try again in a moment.");
      if (stillShown()) setFormError(failure);
      else {
        const name = names.of(destination, line)?.name || destination;
        showSnackbar({ message: toldElsewhere(error, failure, name) });
      }
    } finally {
      setBusy(false);
    }
  }

  const readMessage = () => store.get().message;
  const fields = { destination, setDestination, message, readMessage, setMessage };
  return { ...fields, line, availability, busy, disabled, send };
}
