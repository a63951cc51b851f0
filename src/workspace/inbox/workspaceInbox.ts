import { draftStorage } from '@/data';
import type { HomeFilter } from '@/presentation';
import { createStore, fieldSetter } from '@/state';
import { createConversationDrafts } from './conversationDrafts';
import { createSenderReads } from './senderReads';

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

export function createWorkspaceInbox(namespace: string) {
  const session = createStore<InboxSession>({
    query: '',
    filter: 'All',
    readConversations: {},
    expandedCallId: null,
    lastSubmittedMessage: null,
  });
  const drafts = createConversationDrafts(draftStorage);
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
    setDraft: (key: string, text: string) => drafts.set(namespace, key, text),
    bindMessageDraft: (key: string, messageId: string) => drafts.bind(namespace, key, messageId),
    unbindMessageDraft: (key: string, messageId: string) =>
      drafts.unbind(namespace, key, messageId),
    boundMessageDraft,
    isMessageDraftBound: (key: string, messageId: string) => boundMessageDraft(key) === messageId,
    draftRevision: drafts.revision,
    unsentDrafts: drafts.unsent,
    sendDraft: (key: string) => drafts.send(namespace, key),
    nameDraftRequest: drafts.nameRequest,
    finishSending: (key: string, isSent: boolean) => drafts.finishSending(namespace, key, isSent),
    dropSentDraft: (key: string, isSent: (id: string) => boolean) =>
      drafts.dropSent(namespace, key, isSent),
    clearDraftIfUnchanged: (key: string, revision: number) =>
      drafts.clearIfUnchanged(namespace, key, revision),
  };
  return { namespace, session, drafts, senderReads, actions };
}

export const KEPT_INBOX_LIMIT = 6;

/** The inboxes of the accounts shown last, so that coming back finds one as it was left. */
export function createKeptInboxes() {
  const kept = new Map<string, WorkspaceInbox>();
  return {
    show(namespace: string): WorkspaceInbox {
      const inbox = kept.get(namespace) ?? createWorkspaceInbox(namespace);
      kept.delete(namespace);
      kept.set(namespace, inbox);
      for (const oldest of [...kept.keys()].slice(0, -KEPT_INBOX_LIMIT)) kept.delete(oldest);
      return inbox;
    },
    hasUnsavedDrafts: () =>
      [...kept.values()].some(({ drafts, namespace }) => drafts.hasUnsavedDrafts(namespace)),
  };
}
