import { draftStorage } from '@/data';
import type { HomeFilter } from '@/presentation';
import { createStore, fieldSetter } from '@/state';
import { createConversationDrafts } from './conversationDrafts';
import { createSenderReads } from './senderReads';
import { beforeTyped, createSentTexts, isUnderWay, type SendOutcome } from './sentTexts';

/** What of an account's inbox outlives a screen. None of this is stored. */
export type InboxSession = {
  query: string;
  filter: HomeFilter;
  /** By conversation: the incoming texts marked read here, before the service has answered. */
  readConversations: Readonly<Record<string, readonly string[]>>;
  expandedCallId: string | null;
  /** The text whose delivery is announced to screen readers. */
  lastSubmittedMessage: { conversationKey: string; requestId: string } | null;
};

export type WorkspaceInbox = ReturnType<typeof createWorkspaceInbox>;

export function createWorkspaceInbox(namespace: string, inUse?: () => boolean) {
  const session = createStore<InboxSession>({
    query: '',
    filter: 'All',
    readConversations: {},
    expandedCallId: null,
    lastSubmittedMessage: null,
  });
  const drafts = createConversationDrafts(draftStorage, inUse);
  const sentTexts = createSentTexts(drafts, draftStorage);
  const senderReads = createSenderReads(namespace);
  const announced = new Map<string, string>();
  const boundMessageDraft = (key: string) => drafts.store.get().messageIds[key] || undefined;

  const actions = {
    setQuery: fieldSetter(session, 'query'),
    setFilter: fieldSetter(session, 'filter'),
    setReadConversations: fieldSetter(session, 'readConversations'),
    /** For a sender whom the service keeps no marker for. */
    markSenderRead: senderReads.mark,
    setExpandedCallId: fieldSetter(session, 'expandedCallId'),
    setLastSubmittedMessage: fieldSetter(session, 'lastSubmittedMessage'),
    /** True once for each status of the text last submitted. */
    claimMessageAnnouncement(requestId: string, status: string) {
      if (session.get().lastSubmittedMessage?.requestId !== requestId) return false;
      if (announced.get(requestId) === status) return false;
      announced.set(requestId, status);
      return true;
    },
    currentDrafts: () => drafts.store.get().texts,
    setDraft(key: string, text: string) {
      drafts.set(namespace, key, text);
      if (!text.trim()) sentTexts.forgetFailure(namespace, key);
    },
    isDraftByOwner: drafts.isByOwner,
    /** Puts what is written in one conversation into another too, below what stands there. */
    carryDraft(from: string, to: string): boolean {
      const written = drafts.textOf(from);
      if (!written.trim()) return false;
      const before = drafts.textOf(to);
      drafts.set(namespace, to, before.trim() ? beforeTyped(before, written) : written);
      return true;
    },
    bindMessageDraft: (key: string, messageId: string) => drafts.bind(namespace, key, messageId),
    unbindMessageDraft: (key: string, messageId: string) =>
      drafts.unbind(namespace, key, messageId),
    boundMessageDraft,
    isMessageDraftBound: (key: string, messageId: string) => boundMessageDraft(key) === messageId,
    draftRevision: drafts.revision,
    /** By conversation: what is being written or sent. */
    unsentTexts: () =>
      Object.fromEntries([
        ...sentTexts.store
          .get()
          .filter(isUnderWay)
          .map(({ conversationKey, text }) => [conversationKey, text]),
        ...Object.entries(drafts.store.get().texts).filter(([, text]) => text),
      ]) as Readonly<Record<string, string>>,
    sendDraft: (key: string) => sentTexts.send(namespace, key),
    sendWords: (key: string, words: string) => sentTexts.sendNew(namespace, key, words),
    resumeSent: (id: string) => sentTexts.resume(namespace, id),
    checkSent: (id: string) => sentTexts.check(namespace, id),
    dropSent: (id: string) => sentTexts.drop(namespace, id),
    finishSending: (id: string, outcome: SendOutcome) => sentTexts.finish(namespace, id, outcome),
    clearDraftIfUnchanged: (key: string, revision: number) =>
      drafts.clearIfUnchanged(namespace, key, revision),
  };
  return { namespace, session, drafts, sentTexts, senderReads, actions };
}

export const KEPT_INBOX_LIMIT = 6;

/** The inboxes of the accounts shown last, so that coming back finds one as it was left. */
export function createKeptInboxes() {
  const kept = new Map<string, WorkspaceInbox>();
  let open = true;

  function create(namespace: string): WorkspaceInbox {
    const inbox = createWorkspaceInbox(namespace, () => open && kept.get(namespace) === inbox);
    return inbox;
  }

  return {
    /** They are in use until the function that comes back is called. */
    open() {
      open = true;
      return () => void (open = false);
    },
    isOpen: () => open,
    show(namespace: string): WorkspaceInbox {
      const inbox = kept.get(namespace) ?? create(namespace);
      kept.delete(namespace);
      kept.set(namespace, inbox);
      for (const oldest of [...kept.keys()].slice(0, -KEPT_INBOX_LIMIT)) kept.delete(oldest);
      return inbox;
    },
    hasUnsavedDrafts: () =>
      [...kept.values()].some(({ drafts, namespace }) => drafts.hasUnsavedDrafts(namespace)),
  };
}
