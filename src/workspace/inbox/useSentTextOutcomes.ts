/*
 * Brings the shown account's sent texts to an outcome. One effect passes the current messages to
 * the sent texts; the other takes those marked interrupted, looks for the message of each, and
 * finishes it as sent or unsent. Both wait until the drafts are loaded. A text that didn't come is
 * also told in a snackbar that leads to its conversation.
 */
import { useEffect } from 'react';
import { formatVizezNumber, readConversationKey } from '@/domain';
import { useStillShown, useStore } from '@/state';
import { showSnackbar } from '@/ui';
import { useVizezActions, useVizezState, useVizezStore } from '../phone/VizezStateProvider';
import { useSettingSaveScope } from '../settings/settingSaveScope';
import { useWorkspaceActions } from '../view-model/workspaceStore';
import { useDraftStatus, useInbox } from './InboxStateProvider';
import type { SentText } from './sentTexts';

/** Follows the shown account's texts on their way, those too that the app was closed upon. */
export function useSentTextOutcomes(): void {
  const { namespace, sentTexts, actions } = useInbox();
  const { findMessage } = useVizezActions();
  const { openConversation } = useWorkspaceActions();
  const account = useSettingSaveScope();
  const texts = useStore(sentTexts.store);
  const messages = useVizezState((vizez) => vizez.messages);
  const phone = useVizezStore();
  const upToDate = useVizezState((vizez) => vizez.hydrationState === 'fresh');
  const stillShown = useStillShown();
  /** Before that, words would be put back over a draft. */
  const { draftsLoaded } = useDraftStatus();
  // The effect doesn't read `texts`, but lists it so that a change to the sent texts is followed
  // up even when no message has arrived.
  useEffect(() => {
    if (draftsLoaded) sentTexts.follow(namespace, messages, upToDate);
  }, [draftsLoaded, messages, namespace, sentTexts, texts, upToDate]);

  useEffect(() => {
    async function settle({ id, conversationKey }: SentText) {
      // This comes before any waiting: the effect runs again when `texts` changes, and a text
      // still "interrupted" by then would be settled twice.
      actions.resumeSent(id);
      // A failed search counts as not come, so the text is finished either way.
      const came = await findMessage(id, () => actions.checkSent(id)).then(
        () => true,
        () => false,
      );
      actions.finishSending(id, came ? 'sent' : 'unsent');
      if (came || !stillShown()) return;
      const { number, lineId } = readConversationKey(conversationKey);
      const onPress = () => openConversation(number, lineId);
      // Read after the wait, so that the name is the one known now and not when the search began.
      const { lines, names } = phone.get();
      const line = lines.find(({ id }) => id === lineId);
      const name = names.of(number, line)?.name || formatVizezNumber(number);
      showSnackbar({
        message: `Message to ${name} could not be sent.`,
        // With nothing exchanged yet, Home doesn't lead there.
        action: { label: 'Open', onPress, account },
      });
    }
    if (!draftsLoaded) return;
    for (const text of texts) if (text.state === 'interrupted') void settle(text);
  }, [account, actions, draftsLoaded, findMessage, openConversation, phone, stillShown, texts]);
}
