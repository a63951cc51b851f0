import { randomUUID } from 'node:crypto';
import { clamp } from '@/domain';
import type { SyncKind, SyncPage, SyncValue, WorkspaceHead } from '@/domain/sync';
import type { Records } from '../../records';

/** One kind of record of an account: where it is kept, and one of them as the app gets it. */
export type RecordSource = {
  kind: SyncKind;
  records: Records<unknown>;
  shown(id: string): SyncValue | undefined;
};

/** The order in which an account's records changed. Reading costs what is read, not what is kept. */
export class ChangeLog {
  #epoch = randomUUID();
  /** The entry with sequence number n stands at n − 1; a later change of its record empties it. */
  readonly #entries: ({ source: RecordSource; id: string } | undefined)[] = [];
  readonly #places = new Map<string, number>();
  #headText = '';
  #headSeq = 0;

  constructor(
    private readonly sources: readonly RecordSource[],
    private readonly readHead: () => WorkspaceHead,
  ) {}

  /** Begins a new history: every device has to read everything again. */
  reset(): void {
    this.#epoch = randomUUID();
  }

  /** Where the log stands, with whatever has changed by now. */
  now() {
    // First the head: working it out delivers what has become due.
    const head = this.readHead();
    const headText = JSON.stringify(head);
    if (headText !== this.#headText) this.#headSeq += 1;
    this.#headText = headText;
    for (const source of this.sources) {
      for (const id of source.records.takeChanged()) this.#note(source, id);
    }
    return { cursor: `${this.#epoch}.${this.#entries.length}`, head, headSeq: this.#headSeq };
  }

  /** The changes after a cursor, or from the beginning when it is of another history. */
  page(cursor: string, size: number): SyncPage {
    const { head, headSeq } = this.now();
    const [epoch, seen] = cursor.split('.');
    const reset = epoch !== this.#epoch;
    let seq = reset ? 0 : clamp(Number.parseInt(seen ?? '') || 0, 0, this.#entries.length);
    const changes = [];
    while (seq < this.#entries.length && changes.length < size) {
      const entry = this.#entries[seq];
      seq += 1;
      if (!entry) continue;
      const { source, id } = entry;
      changes.push({ kind: source.kind, id, seq, value: source.shown(id) ?? null });
    }
    const more = seq < this.#entries.length;
    return {
      cursor: `${this.#epoch}.${seq}`,
      reset,
      changes,
      more,
      ...(!more && { head, headSeq }),
    };
  }

  #note(source: RecordSource, id: string): void {
    const key = `${source.kind} ${id}`;
    const earlier = this.#places.get(key);
    if (earlier !== undefined) this.#entries[earlier] = undefined;
    this.#places.set(key, this.#entries.push({ source, id }) - 1);
  }
}
