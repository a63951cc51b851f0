import { useEffect } from 'react';
import { formatVizezNumber, readConversationKey } from '@/domain';
import { useStillShown, useStore } from '@/state';
import { showSnackbar } from '@/ui';
import { useVizezActions, useVizezState } from '../phone/VizezStateProvider';
import { useDraftStatus, useInbox } from './InboxStateProvider';
import type { SentText } from './sentTexts';

/** Follows the shown account's texts on their way, those too that the app was closed upon. */
export function useSentTextOutcomes(): void {
  const { namespace, sentTexts, actions } = useInbox();
  const { findMessage } = useVizezActions();
  const texts = useStore(sentTexts.store);
  const messages = useVizezState((vizez) => vizez.messages);
  const upToDate = useVizezState((vizez) => vizez.hydrationState === 'fresh');
  const stillShown = useStillShown();
  /** Before that, words would be put back over a draft. */
  const { draftsLoaded } = useDraftStatus();
  useEffect(() => {
    if (draftsLoaded) sentTexts.follow(namespace, messages, upToDate);
  }, [draftsLoaded, messages, namespace, sentTexts, texts, upToDate]);

  useEffect(() => {
    async function settle({ id, conversationKey }: SentText) {
      actions.checkSent(id);
      const came = await findMessage(id).then(
        () => true,
        () => false,
      );
      actions.finishSending(id, came ? 'sent' : 'unsent');
      if (came || !stillShown()) return;
      const recipient = formatVizezNumber(readConversationKey(conversationKey).number);
      showSnackbar({ message: `Message to ${recipient} could not be sent.` });
    }
    if (!draftsLoaded) return;
    for (const text of texts) if (text.state === 'interrupted') void settle(text);
  }, [actions, draftsLoaded, findMessage, stillShown, texts]);
}
