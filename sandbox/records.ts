/**
 * Records by id that remember which of them changed, so that sync never has to look at the others.
 * A record is replaced, never changed in place.
 */
export class Records<Value> extends Map<string, Value> {
  #changed = new Set<string>();

  override set(id: string, value: Value): this {
    if (this.get(id) !== value) this.#changed.add(id);
    return super.set(id, value);
  }

  override delete(id: string): boolean {
    if (this.has(id)) this.#changed.add(id);
    return super.delete(id);
  }

  override clear(): void {
    for (const id of this.keys()) this.delete(id);
  }

  /** The ids set or deleted since this was last asked. Only the change log asks. */
  takeChanged(): Iterable<string> {
    const changed = this.#changed;
    this.#changed = new Set();
    return changed;
  }
}
