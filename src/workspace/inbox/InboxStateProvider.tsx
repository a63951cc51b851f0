import {
  createContext,
  useContext,
  useEffect,
  useMemo,
  useState,
  type PropsWithChildren,
} from 'react';
import { shallowEqual, useStore, type Equality } from '@/state';
import { showSnackbar } from '@/ui';
import type { ConversationDrafts } from './conversationDrafts';
import { repliesUnderWay } from './sendingReplies';
import { createKeptInboxes, type InboxSession, type WorkspaceInbox } from './workspaceInbox';

const InboxContext = createContext<(WorkspaceInbox & { hasUnsavedDrafts(): boolean }) | null>(null);

/** `namespace` names whose inbox is shown; it is empty while that isn't known. */
export function InboxStateProvider({
  namespace,
  children,
}: PropsWithChildren<{ namespace: string }>) {
  const [kept] = useState(createKeptInboxes);
  const inbox = useMemo(
    () => ({ ...kept.show(namespace), hasUnsavedDrafts: kept.hasUnsavedDrafts }),
    [kept, namespace],
  );
  const { drafts, senderReads } = inbox;
  useEffect(() => (namespace ? drafts.hydrate(namespace) : undefined), [drafts, namespace]);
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

function useInbox() {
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

export const useSenderReads = () => useStore(useInbox().senderReads.store);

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

/** The reply that was sent last in each conversation. */
export const useSentReplies = () => useStore(useInbox().drafts.store, ({ sent }) => sent);

export const useRepliesUnderWay = () =>
  useStore(useInbox().drafts.store, ({ sent }) => repliesUnderWay(sent), shallowEqual);

export function useInboxState() {
  const { session, actions, drafts } = useInbox();
  return { ...useStore(session), ...actions, ...useDraftStatus(), draftStore: drafts.store };
}
