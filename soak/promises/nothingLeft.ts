/*
 * Gathers what the simulated phone still holds once the owner has signed out and compares it with
 * an empty phone. The table scan counts any row as a leftover, while the key scan looks only for
 * marks of the account, so other keys may stay. The whole picture is taken again on each attempt
 * until it matches or ten simulated seconds have passed.
 */
import { accountWorkspaceIdentity } from '@/data';
import { openDatabase } from '@/platform/database';
import { simulatedPhone } from '@/platform/simulated/phone';
import { family, maya, places } from '../world/accounts';
import { comesTrue, finish } from '../world/time';

const DATABASES = ['vizez-records.db', 'vizez-local.db'];

/** Read from the files, as the next start would find them. */
async function filledTables(): Promise<string[]> {
  const filled: string[] = [];
  for (const file of DATABASES) {
    const database = await openDatabase(file);
    const tables = await database.all<{ name: string }>(
      "SELECT name FROM sqlite_master WHERE type = 'table'",
    );
    for (const { name } of tables) {
      // One row is enough to report a table, and a table that exists but is empty passes.
      if ((await database.all(`SELECT 1 FROM ${name} LIMIT 1`)).length > 0) filled.push(name);
    }
    await database.close();
  }
  return filled;
}

/** Plain and secret keys alike, by whether key or value tells of the account. */
async function tellingKeys(): Promise<string[]> {
  const identity = await accountWorkspaceIdentity({ accountId: maya.id });
  const ofPlaces = places.flatMap(({ lineId, peers }) => [lineId, ...peers]);
  const marks = [identity, maya.id, maya.name, maya.vizezNumber, family.id, ...ofPlaces];
  // Key and value are joined into one text so that a single search covers both. The session token
  // is looked for by its key's name, as its value is not among the marks.
  return Object.entries<string>({ ...localStorage })
    .map((entry) => entry.join(' = '))
    .filter((entry) => [...marks, 'session_token'].some((mark) => entry.includes(mark)));
}

/** No database row, key, file or cache holds anything of the account. */
export function expectNothingLeft(): Promise<void> {
  return comesTrue(async () => {
    const { callerCards, callSurface, previewed, downloads } = simulatedPhone;
    expect({
      tables: await finish(filledTables()),
      keys: await tellingKeys(),
      files: [...previewed, ...downloads],
      callerCards,
      callSurface,
      stillRings: simulatedPhone.voiceState().registered,
    }).toEqual({
      tables: [],
      keys: [],
      files: [],
      callerCards: [],
      callSurface: null,
      stillRings: false,
    });
  }, 10_000);
}
