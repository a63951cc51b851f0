import { type Database, openDatabase, type SqlValue } from '@/platform/database';
import { dropDeletedRows } from '../storage/dropDeletedRows';
import { createInFlight } from '../storage/inFlight';
import { lazyDatabase } from '../storage/lazyDatabase';
import { accountScopePrefix, createScopeForgetting } from '../storage/scopeForgetting';

export type ConversationDraft = {
  conversationKey: string;
  text: string;
  updatedAt: number;
  /** The failed text that it came from. It isn't stored. */
  messageId?: string;
};

/** A namespace is the workspace identity, or for a shared account begins with the account's prefix. */
export type DraftStorage = {
  /** Oldest first. Opens a forgotten namespace for writes again. */
  read(namespace: string): Promise<ConversationDraft[]>;
  write(namespace: string, draft: ConversationDraft): Promise<void>;
  remove(namespace: string, conversationKey: string): Promise<void>;
  forget(accountId: string, identity: string): Promise<void>;
};

const PREPARE = `
  PRAGMA journal_mode = WAL;
  CREATE TABLE IF NOT EXISTS conversation_drafts (
    namespace TEXT NOT NULL, conversation_key TEXT NOT NULL, text TEXT NOT NULL,
    updated_at INTEGER NOT NULL, PRIMARY KEY (namespace, conversation_key));`;

const READ = `
  SELECT conversation_key AS conversationKey, text, updated_at AS updatedAt
  FROM conversation_drafts WHERE namespace = ? ORDER BY updated_at ASC`;

const WRITE = `
  INSERT INTO conversation_drafts (namespace, conversation_key, text, updated_at)
  VALUES (?, ?, ?, ?) ON CONFLICT (namespace, conversation_key)
  DO UPDATE SET text = excluded.text, updated_at = excluded.updated_at`;

const REMOVE = 'DELETE FROM conversation_drafts WHERE namespace = ? AND conversation_key = ?';

const FORGET = 'DELETE FROM conversation_drafts WHERE namespace = ? OR instr(namespace, ?) = 1';

export function createSqliteDraftStorage(open: () => Promise<Database>): DraftStorage {
  const connect = lazyDatabase(open, (database) => database.exec(PREPARE));
  const forgetting = createScopeForgetting();
  const changes = createInFlight();
  let forgotten: Promise<unknown> = Promise.resolve();

  async function afterForgets(): Promise<Database> {
    await forgotten;
    return connect();
  }

  function change(namespace: string, statement: string, values: SqlValue[]): Promise<void> {
    return changes.track(
      afterForgets().then(async (database) => {
        if (!forgetting.refused(namespace)) await database.run(statement, [namespace, ...values]);
      }),
    );
  }

  return {
    async read(namespace) {
      forgetting.admit(namespace);
      return (await afterForgets()).all(READ, [namespace]);
    },
    write: (namespace, { conversationKey, text, updatedAt }) =>
      change(namespace, WRITE, [conversationKey, text, updatedAt]),
    remove: (namespace, conversationKey) => change(namespace, REMOVE, [conversationKey]),
    forget(accountId, identity) {
      forgetting.forget(accountId, identity);
      const deletion = changes
        .idle()
        .then(connect)
        .then(async (database) => {
          await database.run(FORGET, [identity, accountScopePrefix(accountId)]);
          await dropDeletedRows(database);
        });
      forgotten = Promise.allSettled([forgotten, deletion]);
      return deletion;
    },
  };
}

/** Unsent replies, in a file of their own so that typing never waits for a sync to be saved. */
export const draftStorage = createSqliteDraftStorage(() => openDatabase('vizez-local.db'));
