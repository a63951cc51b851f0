/** A map of at most `limit` entries that makes room by forgetting the least recently used one. */
export interface RecentMap<Value> {
  get(key: string): Value | undefined;
  set(key: string, value: Value): void;
  clear(): void;
}

export function createRecentMap<Value>(limit: number): RecentMap<Value> {
  const entries = new Map<string, Value>();
  // One iterator serves every removal: whatever it has passed is gone from the map, so its next key
  // is always the oldest. A new one would first have to step over all the gaps of earlier removals.
  let oldestFirst = entries.keys();

  function use(key: string, value: Value) {
    entries.delete(key);
    entries.set(key, value);
  }

  return {
    get(key) {
      const value = entries.get(key);
      if (value !== undefined) use(key, value);
      return value;
    },
    set(key, value) {
      use(key, value);
      if (entries.size > limit) entries.delete(oldestFirst.next().value as string);
    },
    clear() {
      entries.clear();
      oldestFirst = entries.keys();
    },
  };
}
