import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import type { ConversationDraft, DraftStorage } from '@/data';
import { createTurns } from '@/domain';
import { createStore, patchStore } from '@/state';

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

const pendingWrites = new Set<Promise<void>>();

export function hasPendingConversationDraftWrites(): boolean {
  return pendingWrites.size > 0;
}

export async function waitForConversationDraftWrites(): Promise<void> {
  while (pendingWrites.size > 0) await Promise.all(pendingWrites);
}

/** What was edited here wins over what was stored. */
export function mergeHydratedDrafts(
  stored: ByKey,
  current: ByKey,
  touched: Iterable<string>,
): ByKey {
  const merged = { ...stored };
  for (const key of touched) merged[key] = current[key] ?? '';
  return merged;
}

/** The reply being written in each conversation. With an empty namespace nothing is stored. */
export function createConversationDrafts(storage: Pick<DraftStorage, 'read' | 'write' | 'remove'>) {
  const store = createStore<ConversationDraftState>({
    texts: {},
    messageIds: {},
    loadedNamespace: null,
    saveError: false,
  });
  const revisions = new Map<string, number>();
  /** When each draft was written last. It is stored, and so tells the same draft after a restart. */
  const writtenAt = new Map<string, number>();
  /** Every key changed here has a queue, which keeps its writes in order. */
  const touched = new Map<string, ReturnType<typeof createTurns>>();
  const failed = new Set<string>();

  const revision = (key: string) => revisions.get(key) ?? 0;

  function change(namespace: string, key: string, text: string, messageId = '') {
    const inTurn = touched.get(key) ?? createTurns();
    touched.set(key, inTurn);
    patchStore(store, ({ texts, messageIds }) => ({
      texts: { ...texts, [key]: text },
      messageIds: { ...messageIds, [key]: messageId },
    }));
    if (!namespace) return;

    const updatedAt = writtenAt.get(key) ?? Date.now();
    const draft = { conversationKey: key, text, ...(messageId && { messageId }) };
    const write = inTurn(() =>
      text ? storage.write(namespace, { ...draft, updatedAt }) : storage.remove(namespace, key),
    )
      .then(
        () => failed.delete(key),
        () => failed.add(key),
      )
      .then(() => {
        pendingWrites.delete(write);
        patchStore(store, { saveError: failed.size > 0 });
      });
    pendingWrites.add(write);
  }

  function set(namespace: string, key: string, text: string) {
    revisions.set(key, revision(key) + 1);
    writtenAt.set(key, Math.max(Date.now(), (writtenAt.get(key) ?? 0) + 1));
    change(namespace, key, text);
  }

  function merged(stored: readonly ConversationDraft[]) {
    const byKey = (field: 'text' | 'messageId') =>
      Object.fromEntries(stored.map((draft) => [draft.conversationKey, draft[field] ?? '']));
    const { texts, messageIds } = store.get();
    for (const { conversationKey, updatedAt } of stored) {
      if (!touched.has(conversationKey)) writtenAt.set(conversationKey, updatedAt);
    }
    return {
      texts: mergeHydratedDrafts(byKey('text'), texts, touched.keys()),
      messageIds: mergeHydratedDrafts(byKey('messageId'), messageIds, touched.keys()),
    };
  }

  return {
    store,
    set,
    revision,
    /** Names a draft as it stands now, in this app and after its restart. */
    idOf: (namespace: string, key: string) =>
      `vizez_${writtenAt.get(key) ?? 0}_${shortHash(namespace + key)}`,
    bind(namespace: string, key: string, messageId: string) {
      const text = store.get().texts[key];
      if (text) change(namespace, key, text, messageId);
    },
    unbind(namespace: string, key: string, messageId: string) {
      const { texts, messageIds } = store.get();
      if (messageIds[key] === messageId) change(namespace, key, texts[key] ?? '');
    },
    /** A sender takes the revision before it sends, so that what is typed meanwhile survives. */
    clearIfUnchanged(namespace: string, key: string, sentRevision: number) {
      if (revision(key) === sentRevision) set(namespace, key, '');
    },
    hasUnsavedDrafts: (namespace: string) =>
      failed.size > 0 || (!namespace && Object.values(store.get().texts).some(Boolean)),

    /** Reads the stored drafts. What comes back makes a late answer count for nothing. */
    hydrate(namespace: string): () => void {
      let cancelled = false;
      const finish = (fields: Partial<ConversationDraftState>) => {
        if (!cancelled) patchStore(store, { ...fields, loadedNamespace: namespace });
      };
      storage.read(namespace).then(
        (stored) => finish(merged(stored)),
        () => finish({ saveError: true }),
      );
      return () => {
        cancelled = true;
      };
    },
  };
}

const shortHash = (text: string) => bytesToHex(sha256(utf8ToBytes(text))).slice(0, 12);
