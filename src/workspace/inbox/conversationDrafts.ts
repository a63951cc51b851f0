import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import type { ConversationDraft, DraftStorage } from '@/data';
import { createTurns } from '@/domain';
import { createStore, patchStore } from '@/state';

/** By conversation key; the empty text stands for none. */
type ByKey = Readonly<Record<string, string>>;

/** Words that have been taken out of their draft to be sent. */
export type SentWords = {
  /** Begins the id of each text that they are sent as. */
  id: string;
  text: string;
  writtenAt: number;
  sentAt: number;
  /** Of the text that they are being sent as. */
  requestId?: string;
  /** "returned" are back at the head of their draft, and may have been sent all the same. */
  state: 'sending' | 'sent' | 'returned';
};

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

/** Words that weren't sent go before what has been written since. */
export const beforeTyped = (words: string, typed: string): string =>
  typed.trim() ? `${words}\n${typed}` : words;

const HEAD = 'sent:';

/** Where the head of a draft is stored by itself, while the service may yet turn out to have it. */
const headKey = (key: string) => `${HEAD}${key}`;
const isHeadKey = (key: string) => key.startsWith(HEAD);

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
  /** Every key changed here has a queue, which keeps its writes in order. */
  const touched = new Map<string, ReturnType<typeof createTurns>>();
  const failed = new Set<string>();
  const storedHeads = new Map<string, SentWords>();

  const revision = (key: string) => revisions.get(key) ?? 0;

  const idOf = (namespace: string, key: string, at = writtenAt.get(key) ?? 0) =>
    `vizez_${at}_${shortHash(namespace + key)}`;

  function change(namespace: string, key: string, text: string, messageId = '') {
    patchStore(store, ({ texts, messageIds }) => ({
      texts: { ...texts, [key]: text },
      messageIds: { ...messageIds, [key]: messageId },
    }));
    save(namespace, key);
  }

  /** Until it is known what became of words on their way, they are stored as if still unsent. */
  function save(namespace: string, key: string) {
    const inTurn = touched.get(key) ?? createTurns();
    touched.set(key, inTurn);
    if (!namespace) return;

    const { texts, messageIds, sent } = store.get();
    const typed = texts[key] ?? '';
    const words = sent[key]?.state === 'sent' ? undefined : sent[key];
    const held = words?.state === 'sending' ? beforeTyped(words.text, typed) : typed;
    const updatedAt = held === words?.text ? words.writtenAt : writtenAt.get(key);
    const messageId = messageIds[key];
    const draft = { conversationKey: key, text: held, ...(messageId && { messageId }) };
    const head = held === words?.text ? undefined : words;
    const before = storedHeads.get(key);
    if (head) storedHeads.set(key, head);
    else storedHeads.delete(key);

    const write = inTurn(async () => {
      if (head && head.id !== before?.id) {
        const { text, writtenAt: at } = head;
        await storage.write(namespace, { conversationKey: headKey(key), text, updatedAt: at });
      }
      if (held) await storage.write(namespace, { ...draft, updatedAt: updatedAt ?? Date.now() });
      else await storage.remove(namespace, key);
      if (before && !head) await storage.remove(namespace, headKey(key));
    })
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

  const nextStamp = (key: string) => Math.max(Date.now(), (writtenAt.get(key) ?? 0) + 1);

  const setSent = (key: string, words: SentWords | undefined) =>
    patchStore(store, ({ sent }) => ({ sent: { ...sent, [key]: words } }));

  function set(namespace: string, key: string, text: string) {
    const words = store.get().sent[key];
    const returned = words?.state === 'returned' ? words : undefined;
    revisions.set(key, revision(key) + 1);
    // Words that came back keep their id, by which the service may know them.
    writtenAt.set(key, text === returned?.text ? returned.writtenAt : nextStamp(key));
    if (returned && !text.startsWith(`${returned.text}\n`)) setSent(key, undefined);
    change(namespace, key, text);
  }

  /**
   * Takes a draft out to be sent, or first the reply at its head that came back: under its own id it
   * can't go out twice. Nothing while the conversation has words on their way.
   */
  function send(namespace: string, key: string): SentWords | undefined {
    const { texts, sent } = store.get();
    const [draft = '', before] = [texts[key], sent[key]];
    if (before?.state === 'sending' || !draft.trim()) return undefined;
    const head = before?.state === 'returned' ? before : undefined;
    const words: SentWords = {
      id: head?.id ?? idOf(namespace, key),
      text: head?.text ?? draft,
      writtenAt: head?.writtenAt ?? writtenAt.get(key) ?? 0,
      sentAt: Date.now(),
      state: 'sending',
    };
    revisions.set(key, revision(key) + 1);
    setSent(key, words);
    change(namespace, key, head ? draft.slice(head.text.length + 1) : '');
    return words;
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
    const { texts, sent } = store.get();
    const [text, words] = [texts[key], sent[key]];
    if (!text || words?.state === 'sending') return false;
    const head = words?.state === 'returned' && isSent(words.id) ? words.text.length + 1 : 0;
    if (head === 0 && !isSent(idOf(namespace, key))) return false;
    set(namespace, key, head > 0 ? text.slice(head) : '');
    return true;
  }

  function merged(namespace: string, all: readonly ConversationDraft[]) {
    const heads = new Map(all.map((draft) => [draft.conversationKey, draft]));
    const stored = all.filter(({ conversationKey }) => !isHeadKey(conversationKey));
    const byKey = (field: 'text' | 'messageId') =>
      Object.fromEntries(stored.map((draft) => [draft.conversationKey, draft[field] ?? '']));
    const { texts, messageIds } = store.get();
    const sent = { ...store.get().sent };
    for (const { conversationKey: key, text, updatedAt } of stored) {
      if (touched.has(key)) continue;
      writtenAt.set(key, updatedAt);
      const head = heads.get(headKey(key));
      if (!head || !text.startsWith(`${head.text}\n`)) continue;
      const at = head.updatedAt;
      const id = idOf(namespace, key, at);
      const words = { id, text: head.text, writtenAt: at, sentAt: at, state: 'returned' } as const;
      sent[key] = words;
      storedHeads.set(key, words);
    }
    return {
      sent,
      texts: mergeHydratedDrafts(byKey('text'), texts, touched.keys()),
      messageIds: mergeHydratedDrafts(byKey('messageId'), messageIds, touched.keys()),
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
      failed.size > 0 || (!namespace && Object.values(unsent()).some(Boolean)),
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
