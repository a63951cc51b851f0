import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import type { Database, Statements } from '@/platform/database';

const TABLE = `
  CREATE TABLE sent_texts (
    namespace TEXT NOT NULL, conversation_key TEXT NOT NULL, id TEXT NOT NULL, text TEXT NOT NULL,
    sent_at INTEGER NOT NULL, returned INTEGER NOT NULL, PRIMARY KEY (namespace, id));`;

/** What an earlier release stored the sent words at the head of a draft under, as if of a conversation. */
const HEAD = 'sent:';

type Row = { namespace: string; key: string; text: string; at: number };

/** Creates the table of the texts on their way, and lets drafts name theirs. */
export async function prepareSentTexts(database: Database): Promise<void> {
  const column = "SELECT name FROM pragma_table_info('conversation_drafts') WHERE name = 'text_id'";
  if ((await database.all(column)).length === 0) {
    await database.exec('ALTER TABLE conversation_drafts ADD COLUMN text_id TEXT');
  }
  const existing = "SELECT name FROM sqlite_master WHERE type = 'table' AND name = 'sent_texts'";
  if ((await database.all(existing)).length > 0) return;
  await database.transaction(async (statements) => {
    await statements.exec(TABLE);
    await carryOver(statements);
  });
}

/**
 * An earlier release kept the words in their draft while they were on their way, and named their text
 * after that. So each of its drafts may have been sent before the app was closed.
 */
async function carryOver(statements: Statements): Promise<void> {
  const rows = await statements.all<Row>(
    'SELECT namespace, conversation_key AS key, text, updated_at AS at FROM conversation_drafts',
  );
  const heads = new Map(
    rows
      .filter(({ key }) => key.startsWith(HEAD))
      .map((head) => [JSON.stringify([head.namespace, head.key.slice(HEAD.length)]), head]),
  );
  for (const draft of rows) {
    const { namespace, key } = draft;
    if (key.startsWith(HEAD)) continue;
    const { text, at } = heads.get(JSON.stringify([namespace, key])) ?? draft;
    const hash = bytesToHex(sha256(utf8ToBytes(namespace + key))).slice(0, 12);
    await statements.run('INSERT INTO sent_texts VALUES (?, ?, ?, ?, ?, 1)', [
      namespace,
      key,
      `vizez_${at}_${hash}`,
      text,
      at,
    ]);
  }
  await statements.run('DELETE FROM conversation_drafts WHERE instr(conversation_key, ?) = 1', [
    HEAD,
  ]);
}
