import {
  createContext,
  useCallback,
  useContext,
  useEffect,
  useMemo,
  useState,
  type PropsWithChildren,
} from 'react';
import type { ProjectedConversation } from '@/presentation';
import { shallowEqual, useStore, type Equality } from '@/state';
import { showSnackbar } from '@/ui';
import type { ConversationDrafts } from './conversationDrafts';
import { readBefore } from './senderReads';
import { isUnderWay } from './sentTexts';
import { createKeptInboxes, type InboxSession, type WorkspaceInbox } from './workspaceInbox';

type KeptInboxes = ReturnType<typeof createKeptInboxes>;
type Inbox = WorkspaceInbox & Pick<KeptInboxes, 'hasUnsavedDrafts' | 'isOpen'>;

const InboxContext = createContext<Inbox | null>(null);

/** `namespace` names whose inbox is shown; it is empty while that isn't known. */
export function InboxStateProvider({
  namespace,
  children,
}: PropsWithChildren<{ namespace: string }>) {
  const [kept] = useState(createKeptInboxes);
  const inbox = useMemo(
    () => ({
      ...kept.show(namespace),
      hasUnsavedDrafts: kept.hasUnsavedDrafts,
      isOpen: kept.isOpen,
    }),
    [kept, namespace],
  );
  const { drafts, sentTexts, senderReads } = inbox;
  useEffect(() => kept.open(), [kept]);
  useEffect(
    () => (namespace ? drafts.hydrate(namespace, sentTexts.restore(namespace)) : undefined),
    [drafts, namespace, sentTexts],
  );
  useEffect(() => reportSaveFailures(drafts), [drafts]);
  useEffect(() => void senderReads.load().catch(() => {}), [senderReads]);
  return <InboxContext value={inbox}>{children}</InboxContext>;
}

/** Once for a run of failures: every keystroke is a write. */
function reportSaveFailures({ store }: ConversationDrafts): () => void {
  let failing = store.get().saveError;
  return store.subscribe(() => {
    const began = store.get().saveError && !failing;
    failing = store.get().saveError;
    if (began) showSnackbar({ message: 'Draft could not be saved on this device.' });
  });
}

export function useInbox() {
  const inbox = useContext(InboxContext);
  if (!inbox) throw new Error('InboxStateProvider is required');
  return inbox;
}

export function useInboxSelector<Slice>(
  selector: (session: InboxSession) => Slice,
  equal?: Equality<Slice>,
): Slice {
  return useStore(useInbox().session, selector, equal);
}

export const useInboxFilter = () => useInboxSelector((session) => session.filter);
export const useInboxQuery = () => useInboxSelector((session) => session.query);
export const useInboxActions = () => useInbox().actions;
export const useUnsavedConversationDrafts = () => useInbox().hasUnsavedDrafts;

/** Gives a test that fails once the app's view has ended: what it sent is then followed by the next. */
export const useInboxOpen = () => useInbox().isOpen;

/** Gives how far a conversation is read for which the service keeps no marker. */
export function useSenderReads() {
  const { senderReads } = useInbox();
  const reads = useStore(senderReads.store);
  const firstLoad = useStore(senderReads.firstLoad);
  return useCallback(
    (conversation: Pick<ProjectedConversation, 'key' | 'lineId' | 'number'>) =>
      reads.get(conversation.key) ?? readBefore(firstLoad, conversation),
    [firstLoad, reads],
  );
}

export function useDraftStatus() {
  const { drafts, namespace } = useInbox();
  return useStore(
    drafts.store,
    ({ loadedNamespace, saveError }) => ({
      draftsLoaded: !namespace || loadedNamespace === namespace,
      draftSaveError: saveError,
    }),
    shallowEqual,
  );
}

export function useConversationDraft(key: string): string {
  return useStore(useInbox().drafts.store, ({ texts }) => (key && texts[key]) || '');
}

/** What is on its way, and what came back. */
export const useSentTexts = () => useStore(useInbox().sentTexts.store);

/** What is on its way, and what couldn't be sent. */
export const useUnsentReplies = () =>
  useStore(
    useInbox().sentTexts.store,
    (texts) => texts.filter((text) => text.failed || isUnderWay(text)),
    shallowEqual,
  );

/** Whether a text of a conversation is on its way, and its answer is awaited or was lost. */
export const useTextUnderWay = (key: string) =>
  useStore(
    useInbox().sentTexts.store,
    (texts) => texts.find((text) => text.conversationKey === key && isUnderWay(text))?.state,
  );

export const useHasReturnedText = (key: string) =>
  useStore(useInbox().sentTexts.store, (texts) =>
    texts.some((text) => text.conversationKey === key && text.state === 'returned'),
  );

export function useInboxState() {
  const { session, actions, drafts, sentTexts } = useInbox();
  const stores = { draftStore: drafts.store, sentTexts: sentTexts.store };
  return { ...useStore(session), ...actions, ...useDraftStatus(), ...stores };
}
