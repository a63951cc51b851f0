import type { ConversationDraft, DraftStorage, StoredSentText } from '@/data';
import { createStore, patchStore } from '@/state';
import { newId } from '../session/newId';
import { createDraftWrites } from './draftWrites';

/** By conversation key; the empty text stands for none. */
type ByKey = Readonly<Record<string, string>>;

export type ConversationDraftState = {
  texts: ByKey;
  /** The sent text that a draft is bound to. */
  messageIds: ByKey;
  /** The namespace whose stored drafts were read last, well or not. */
  loadedNamespace: string | null;
  saveError: boolean;
};

export type ConversationDrafts = ReturnType<typeof createConversationDrafts>;

/** What was edited here wins over what was stored. */
function mergeHydratedDrafts(stored: ByKey, current: ByKey, touched: Iterable<string>): ByKey {
  const merged = { ...stored };
  for (const key of touched) merged[key] = current[key] ?? '';
  return merged;
}

/**
 * The reply being written in each conversation. With an empty namespace nothing is stored, nor once
 * they are out of use: a late answer would write over what their successor has stored.
 */
export function createConversationDrafts(
  storage: Pick<DraftStorage, 'read' | 'write' | 'writeSent' | 'remove'>,
  inUse = () => true,
) {
  const store = createStore<ConversationDraftState>({
    texts: {},
    messageIds: {},
    loadedNamespace: null,
    saveError: false,
  });
  const revisions = new Map<string, number>();
  /** The keys of all that was changed here. */
  const touched = new Set<string>();
  /** The keys whose draft was last changed by its owner, not by what became of a sent text. */
  const byOwner = new Set<string>();
  /** By conversation: what the text that is being written will be called. */
  const textIds = new Map<string, string>();
  const writes = createDraftWrites(storage, () =>
    patchStore(store, { saveError: writes.hasFailed() }),
  );

  const isStored = (namespace: string) => namespace !== '' && inUse();
  const revision = (key: string) => revisions.get(key) ?? 0;
  const textOf = (key: string) => store.get().texts[key] ?? '';

  function textIdOf(key: string): string {
    const id = textIds.get(key) ?? newId();
    textIds.set(key, id);
    return id;
  }

  function change(
    namespace: string,
    key: string,
    text: string,
    messageId = '',
    sent?: readonly StoredSentText[],
  ) {
    touched.add(key);
    patchStore(store, ({ texts, messageIds }) => ({
      texts: { ...texts, [key]: text },
      messageIds: { ...messageIds, [key]: messageId },
    }));
    if (!text) textIds.delete(key);
    if (!isStored(namespace)) return;
    const written = { conversationKey: key, text, updatedAt: Date.now(), textId: textIdOf(key) };
    const draft = { ...written, ...(messageId && { messageId }) };
    writes.write(namespace, key, (to) => {
      if (sent) return to.writeSent(namespace, key, sent, draft);
      return text ? to.write(namespace, draft) : to.remove(namespace, key);
    });
  }

  /** `sent` is all that is on its way in the conversation, when that changes with the draft. */
  function set(namespace: string, key: string, text: string, sent?: readonly StoredSentText[]) {
    revisions.set(key, revision(key) + 1);
    if (sent) byOwner.delete(key);
    else byOwner.add(key);
    change(namespace, key, text, '', sent);
  }

  return {
    store,
    set,
    /** Stores what is on its way in a conversation when that leaves the draft as it is. */
    storeSent(namespace: string, key: string, sent: readonly StoredSentText[]) {
      if (isStored(namespace))
        writes.write(namespace, key, (to) => to.writeSent(namespace, key, sent));
    },
    revision,
    textOf,
    isByOwner: (key: string) => byOwner.has(key),
    textIdOf,
    bind(namespace: string, key: string, messageId: string) {
      if (textOf(key)) change(namespace, key, textOf(key), messageId);
    },
    unbind(namespace: string, key: string, messageId: string) {
      if (store.get().messageIds[key] === messageId) change(namespace, key, textOf(key));
    },
    /** A sender takes the revision before it sends, so that what is typed meanwhile survives. */
    clearIfUnchanged(namespace: string, key: string, sentRevision: number) {
      if (revision(key) === sentRevision) set(namespace, key, '');
    },
    hasUnsavedDrafts: (namespace: string) =>
      writes.hasFailed() || (!namespace && Object.values(store.get().texts).some(Boolean)),

    /**
     * Reads the stored drafts, and counts as done once `alongside` is as well. What comes back makes a
     * late answer count for nothing.
     */
    hydrate(namespace: string, alongside?: Promise<void>): () => void {
      let cancelled = false;
      const finish = (fields: Partial<ConversationDraftState>) => {
        if (!cancelled) patchStore(store, { ...fields, loadedNamespace: namespace });
      };
      Promise.all([storage.read(namespace), alongside]).then(
        ([stored]) => finish(merged(stored)),
        () => finish({ saveError: true }),
      );
      return () => {
        cancelled = true;
      };
    },
  };

  function merged(stored: readonly ConversationDraft[]) {
    const byKey = (field: 'text' | 'messageId') =>
      Object.fromEntries(stored.map((draft) => [draft.conversationKey, draft[field] ?? '']));
    const { texts, messageIds } = store.get();
    return {
      texts: mergeHydratedDrafts(byKey('text'), texts, touched),
      messageIds: mergeHydratedDrafts(byKey('messageId'), messageIds, touched),
    };
  }
}
