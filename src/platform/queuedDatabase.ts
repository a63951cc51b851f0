export type SqlValue = string | number | null;

export type Statements = {
  /** Runs statements that take no values and give no rows. */
  exec(sql: string): Promise<void>;
  run(sql: string, values?: SqlValue[]): Promise<void>;
  all<Row>(sql: string, values?: SqlValue[]): Promise<Row[]>;
};

export type Connection = Statements & { close(): Promise<void> };

/** One SQL database file of the device. Statements run one after another, in the order given. */
export type Database = Connection & {
  /**
   * Everything the work writes stands or falls together. It must use the statements it is handed:
   * those of the database wait until the transaction is over.
   */
  transaction<T>(work: (statements: Statements) => Promise<T>): Promise<T>;
  /** Its file was damaged and is deleted, so that the next one to be opened can be used. */
  isLost(): boolean;
};

/** Whether SQLite says of a file that it will never be able to read it again. */
export const tellsOfDamage = (failure: unknown): boolean =>
  /file is not a database|disk image is malformed|malformed database schema/.test(String(failure));

/**
 * A connection has one transaction at a time, and whatever runs meanwhile becomes part of it. So
 * transactions and single statements take turns.
 */
export function queuedDatabase(
  connection: Connection,
  deleteFile: () => Promise<unknown>,
): Database {
  let last: Promise<unknown> = Promise.resolve();
  let isLost = false;
  /** What told of the damage. Whoever comes later hears it too: a closed connection may never answer. */
  let damage: unknown;
  const inTurn = <T>(step: () => Promise<T>) => {
    const answer = () => (damage ? Promise.reject(damage) : step());
    const turn = last.then(answer).catch(async (failure: unknown) => {
      if (!damage && tellsOfDamage(failure)) {
        damage = failure;
        await connection.close().catch(() => {});
        await deleteFile().then(
          () => (isLost = true),
          () => {},
        );
      }
      throw failure;
    });
    last = turn.catch(() => {});
    return turn;
  };
  return {
    exec: (sql) => inTurn(() => connection.exec(sql)),
    run: (sql, values) => inTurn(() => connection.run(sql, values)),
    all: (sql, values) => inTurn(() => connection.all(sql, values)),
    transaction: (work) =>
      inTurn(async () => {
        await connection.exec('BEGIN');
        try {
          const result = await work(connection);
          await connection.exec('COMMIT');
          return result;
        } catch (error) {
          // A full disk has rolled back already, and says more than the refused rollback would.
          await connection.exec('ROLLBACK').catch(() => {});
          throw error;
        }
      }),
    close: () => inTurn(connection.close),
    isLost: () => isLost,
  };
}
