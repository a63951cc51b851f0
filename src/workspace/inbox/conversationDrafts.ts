import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import type { ConversationDraft, DraftStorage } from '@/data';
import { createStore, patchStore } from '@/state';
import { createDraftWrites } from './draftWrites';
import {
  asUnsent,
  beforeTyped,
  headKey,
  isAtHead,
  isHeadKey,
  leftUnsent,
  returnedWords,
  type SentWords,
  storedWords,
  takeWords,
} from './sentWords';

/** By conversation key; the empty text stands for none. */
type ByKey = Readonly<Record<string, string>>;

export type ConversationDraftState = {
  texts: ByKey;
  /** The last of each conversation. */
  sent: Readonly<Record<string, SentWords | undefined>>;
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

/** The reply being written in each conversation. With an empty namespace nothing is stored. */
export function createConversationDrafts(storage: Pick<DraftStorage, 'read' | 'write' | 'remove'>) {
  const store = createStore<ConversationDraftState>({
    texts: {},
    sent: {},
    messageIds: {},
    loadedNamespace: null,
    saveError: false,
  });
  const revisions = new Map<string, number>();
  /** When each draft was written last. It is stored, and so tells the same draft after a restart. */
  const writtenAt = new Map<string, number>();
  /** The keys of all that was changed here. */
  const touched = new Set<string>();
  const writes = createDraftWrites(storage, () =>
    patchStore(store, { saveError: writes.hasFailed() }),
  );

  const revision = (key: string) => revisions.get(key) ?? 0;

  const idAt = (namespace: string, key: string, at: number) =>
    `vizez_${at}_${shortHash(namespace + key)}`;

  function draftOf(namespace: string, key: string) {
    const at = writtenAt.get(key) ?? 0;
    return { id: idAt(namespace, key, at), text: store.get().texts[key] ?? '', writtenAt: at };
  }

  function change(namespace: string, key: string, text: string, messageId = '') {
    patchStore(store, ({ texts, messageIds }) => ({
      texts: { ...texts, [key]: text },
      messageIds: { ...messageIds, [key]: messageId },
    }));
    save(namespace, key);
  }

  function save(namespace: string, key: string) {
    touched.add(key);
    if (!namespace) return;
    const { texts, messageIds, sent } = store.get();
    const { text, writtenAt: at, head } = asUnsent(texts[key] ?? '', writtenAt.get(key), sent[key]);
    const messageId = messageIds[key];
    const draft = { conversationKey: key, text, updatedAt: at ?? Date.now() };
    writes.write(namespace, { ...draft, ...(messageId && { messageId }) }, head);
  }

  const nextStamp = (key: string) => Math.max(Date.now(), (writtenAt.get(key) ?? 0) + 1);

  const setSent = (key: string, words: SentWords | undefined) =>
    patchStore(store, ({ sent }) => ({ sent: { ...sent, [key]: words } }));

  function set(namespace: string, key: string, text: string) {
    const returned = returnedWords(store.get().sent[key]);
    revisions.set(key, revision(key) + 1);
    // Words that came back keep their id, by which the service may know them.
    writtenAt.set(key, text === returned?.text ? returned.writtenAt : nextStamp(key));
    if (returned && !isAtHead(returned.text, text)) setSent(key, undefined);
    change(namespace, key, text);
  }

  /** Nothing while the conversation has words on their way. */
  function send(namespace: string, key: string): SentWords | undefined {
    const taken = takeWords(draftOf(namespace, key), store.get().sent[key]);
    if (!taken) return undefined;
    revisions.set(key, revision(key) + 1);
    setSent(key, taken.words);
    change(namespace, key, taken.left);
    return taken.words;
  }

  function nameRequest(key: string, requestId: string) {
    const words = store.get().sent[key];
    if (words) setSent(key, { ...words, requestId });
  }

  function finishSending(namespace: string, key: string, isSent: boolean) {
    const { texts, sent } = store.get();
    const words = sent[key];
    if (words?.state !== 'sending') return;
    const typed = texts[key] ?? '';
    if (isSent) {
      setSent(key, { ...words, state: 'sent' });
      return save(namespace, key);
    }
    setSent(key, { ...words, state: 'returned' });
    set(namespace, key, beforeTyped(words.text, typed));
  }

  /** The drafts, and the words on their way where there is none. */
  function unsent(): ByKey {
    const { texts, sent } = store.get();
    const onTheirWay = Object.entries(sent).flatMap(([key, words]) =>
      words?.state === 'sending' && !texts[key] ? [[key, words.text]] : [],
    );
    return { ...texts, ...Object.fromEntries(onTheirWay) };
  }

  /** Takes out of a draft what has been sent after all, and tells whether that was anything. */
  function dropSent(namespace: string, key: string, isSent: (id: string) => boolean): boolean {
    if (!store.get().texts[key]) return false;
    const left = leftUnsent(draftOf(namespace, key), store.get().sent[key], isSent);
    if (left === undefined) return false;
    set(namespace, key, left);
    return true;
  }

  function merged(namespace: string, all: readonly ConversationDraft[]) {
    const heads = new Map(all.map((draft) => [draft.conversationKey, draft]));
    const stored = all.filter(({ conversationKey }) => !isHeadKey(conversationKey));
    const byKey = (field: 'text' | 'messageId') =>
      Object.fromEntries(stored.map((draft) => [draft.conversationKey, draft[field] ?? '']));
    const { texts, messageIds } = store.get();
    const sent = { ...store.get().sent };
    for (const draft of stored) {
      const key = draft.conversationKey;
      if (touched.has(key)) continue;
      writtenAt.set(key, draft.updatedAt);
      const words = storedWords(draft, heads.get(headKey(key)), (at) => idAt(namespace, key, at));
      if (!words) continue;
      sent[key] = words;
      writes.noteHead(key, words);
    }
    return {
      sent,
      texts: mergeHydratedDrafts(byKey('text'), texts, touched),
      messageIds: mergeHydratedDrafts(byKey('messageId'), messageIds, touched),
    };
  }

  return {
    store,
    set,
    revision,
    send,
    nameRequest,
    finishSending,
    dropSent,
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
      writes.hasFailed() || (!namespace && Object.values(unsent()).some(Boolean)),
    unsent,

    /** Reads the stored drafts. What comes back makes a late answer count for nothing. */
    hydrate(namespace: string): () => void {
      let cancelled = false;
      const finish = (fields: Partial<ConversationDraftState>) => {
        if (!cancelled) patchStore(store, { ...fields, loadedNamespace: namespace });
      };
      storage.read(namespace).then(
        (stored) => finish(merged(namespace, stored)),
        () => finish({ saveError: true }),
      );
      return () => {
        cancelled = true;
      };
    },
  };
}

const shortHash = (text: string) => bytesToHex(sha256(utf8ToBytes(text))).slice(0, 12);
