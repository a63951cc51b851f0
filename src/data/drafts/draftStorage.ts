import { type Database, openDatabase, type Statements } from '@/platform/database';
import { dropDeletedRows } from '../storage/dropDeletedRows';
import { createInFlight } from '../storage/inFlight';
import { lazyDatabase } from '../storage/lazyDatabase';
import { accountScopePrefix, createScopeForgetting } from '../storage/scopeForgetting';
import { prepareSentTexts } from './prepareSentTexts';

export type ConversationDraft = {
  conversationKey: string;
  text: string;
  updatedAt: number;
  /** The failed text that it came from. It isn't stored. */
  messageId?: string;
  /** What its text will be called once it is sent. So one that went out is known by its draft too. */
  textId?: string;
};

/** Words that were taken out of a draft to be sent, for as long as it isn't known that they came. */
export type StoredSentText = {
  /** That of the request, and so of the service's text. */
  id: string;
  conversationKey: string;
  text: string;
  sentAt: number;
  /** Whether they stand at the head of their draft again. */
  returned: boolean;
  /** They came back because they couldn't be sent. A draft that was only written hasn't failed. */
  failed?: boolean;
};

/** A namespace is the workspace identity, or for a shared account begins with the account's prefix. */
export type DraftStorage = {
  /** Oldest first. Opens a forgotten namespace for writes again. */
  read(namespace: string): Promise<ConversationDraft[]>;
  /**
   * In the order in which they were sent. A draft counts as returned: it may have gone out while
   * nothing could be stored.
   */
  readSent(namespace: string): Promise<StoredSentText[]>;
  write(namespace: string, draft: ConversationDraft): Promise<void>;
  /**
   * All that is on its way in a conversation. Words that go out of its draft, or back into it, are
   * written together with that, so that none is lost or doubled.
   */
  writeSent(
    namespace: string,
    conversationKey: string,
    sent: readonly StoredSentText[],
    draft?: ConversationDraft,
  ): Promise<void>;
  remove(namespace: string, conversationKey: string): Promise<void>;
  forget(accountId: string, identity: string): Promise<void>;
};

const PREPARE = `
  PRAGMA journal_mode = WAL;
  CREATE TABLE IF NOT EXISTS conversation_drafts (
    namespace TEXT NOT NULL, conversation_key TEXT NOT NULL, text TEXT NOT NULL,
    updated_at INTEGER NOT NULL, text_id TEXT, PRIMARY KEY (namespace, conversation_key));`;

const READ = `
  SELECT conversation_key AS conversationKey, text, updated_at AS updatedAt
  FROM conversation_drafts WHERE namespace = ? ORDER BY updated_at ASC`;

const WRITE = `
  INSERT INTO conversation_drafts (namespace, conversation_key, text, updated_at, text_id)
  VALUES (?, ?, ?, ?, ?) ON CONFLICT (namespace, conversation_key)
  DO UPDATE SET text = excluded.text, updated_at = excluded.updated_at, text_id = excluded.text_id`;

const REMOVE = 'DELETE FROM conversation_drafts WHERE namespace = ? AND conversation_key = ?';

const READ_SENT = `
  SELECT id, conversation_key AS conversationKey, text, sent_at AS sentAt, returned
  FROM sent_texts WHERE namespace = ?
  UNION SELECT text_id, conversation_key, text, updated_at, 1
  FROM conversation_drafts WHERE namespace = ? AND text_id IS NOT NULL ORDER BY sent_at ASC`;

/** Stands in `returned`, where 1 is a draft that may have gone out. */
const FAILED = 2;

const WRITE_SENT = `
  INSERT INTO sent_texts (namespace, conversation_key, id, text, sent_at, returned)
  VALUES (?, ?, ?, ?, ?, ?)`;

/** Those whose own removal failed when they were sent. */
const REMOVE_SENT_DRAFTS = `
  DELETE FROM conversation_drafts WHERE namespace = ?
  AND text_id IN (SELECT id FROM sent_texts WHERE namespace = ? AND returned = 0)`;

const REMOVE_SENT = 'DELETE FROM sent_texts WHERE namespace = ? AND conversation_key = ?';

const forgetFrom = (table: string) =>
  `DELETE FROM ${table} WHERE namespace = ? OR instr(namespace, ?) = 1`;

async function writeDraft(
  database: Statements,
  namespace: string,
  { conversationKey, text, updatedAt, textId }: ConversationDraft,
): Promise<void> {
  await database.run(WRITE, [namespace, conversationKey, text, updatedAt, textId ?? null]);
}

export function createSqliteDraftStorage(open: () => Promise<Database>): DraftStorage {
  const connect = lazyDatabase(open, async (database) => {
    await database.exec(PREPARE);
    await prepareSentTexts(database);
  });
  const forgetting = createScopeForgetting();
  const changes = createInFlight();
  let forgotten: Promise<unknown> = Promise.resolve();

  async function afterForgets(): Promise<Database> {
    await forgotten;
    return connect();
  }

  function change(namespace: string, make: (database: Database) => Promise<void>): Promise<void> {
    return changes.track(
      afterForgets().then(async (database) => {
        if (!forgetting.refused(namespace)) await make(database);
      }),
    );
  }

  return {
    async read(namespace) {
      forgetting.admit(namespace);
      return (await afterForgets()).all(READ, [namespace]);
    },
    async readSent(namespace) {
      type Row = Omit<StoredSentText, 'returned'> & { returned: number };
      const rows = await (await afterForgets()).all<Row>(READ_SENT, [namespace, namespace]);
      return rows.map((row) => ({
        ...row,
        returned: row.returned > 0,
        ...(row.returned === FAILED && { failed: true }),
      }));
    },
    write: (namespace, draft) =>
      change(namespace, (database) => writeDraft(database, namespace, draft)),
    writeSent: (namespace, conversationKey, sent, draft) =>
      change(namespace, (database) =>
        database.transaction(async (statements) => {
          const conversation = [namespace, conversationKey];
          if (draft?.text) await writeDraft(statements, namespace, draft);
          else if (draft) await statements.run(REMOVE, conversation);
          await statements.run(REMOVE_SENT, conversation);
          for (const { id, text, sentAt, returned, failed } of sent) {
            const stage = failed ? FAILED : Number(returned);
            await statements.run(WRITE_SENT, [...conversation, id, text, sentAt, stage]);
          }
          await statements.run(REMOVE_SENT_DRAFTS, [namespace, namespace]);
        }),
      ),
    remove: (namespace, conversationKey) =>
      change(namespace, (database) => database.run(REMOVE, [namespace, conversationKey])),
    forget(accountId, identity) {
      forgetting.forget(accountId, identity);
      const deletion = changes
        .idle()
        .then(connect)
        .then(async (database) => {
          for (const table of ['conversation_drafts', 'sent_texts']) {
            await database.run(forgetFrom(table), [identity, accountScopePrefix(accountId)]);
          }
          await dropDeletedRows(database);
        });
      forgotten = Promise.allSettled([forgotten, deletion]);
      return deletion;
    },
  };
}

/** Unsent replies, in a file of their own so that typing never waits for a sync to be saved. */
export const draftStorage = createSqliteDraftStorage(() => openDatabase('vizez-local.db'));
