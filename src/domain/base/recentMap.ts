/** A map of at most `limit` entries that makes room by forgetting the least recently used one. */
export interface RecentMap<Value> {
  get(key: string): Value | undefined;
  set(key: string, value: Value): void;
  clear(): void;
}

interface Entry<Value> {
  key: string;
  value: Value;
  older: Entry<Value>;
  newer: Entry<Value>;
}

/**
 * The order of use is kept beside the map. Taking a key out of a map and putting it back leaves a gap
 * each time that later look-ups of it must step over: a number that is read often would get slower
 * with every reading.
 */
export function createRecentMap<Value>(limit: number): RecentMap<Value> {
  const entries = new Map<string, Entry<Value>>();
  // The entries form a ring, closed by one that is in no map: newer than the newest, older than the oldest.
  const end = {} as Entry<Value>;
  end.older = end.newer = end;

  function leaveRing({ older, newer }: Entry<Value>) {
    older.newer = newer;
    newer.older = older;
  }

  function enterAsNewest(entry: Entry<Value>) {
    entry.older = end.older;
    entry.newer = end;
    end.older.newer = entry;
    end.older = entry;
  }

  function find(key: string): Entry<Value> | undefined {
    const entry = entries.get(key);
    if (entry && entry !== end.older) {
      leaveRing(entry);
      enterAsNewest(entry);
    }
    return entry;
  }

  return {
    get: (key) => find(key)?.value,
    set(key, value) {
      const known = find(key);
      if (known) {
        known.value = value;
        return;
      }
      const entry = { key, value } as Entry<Value>;
      enterAsNewest(entry);
      entries.set(key, entry);
      if (entries.size <= limit) return;
      const oldest = end.newer;
      leaveRing(oldest);
      entries.delete(oldest.key);
    },
    clear() {
      entries.clear();
      end.older = end.newer = end;
    },
  };
}
