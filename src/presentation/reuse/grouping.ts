type Group<Item> = { key: string; items: Item[]; changed: boolean };

export type Grouping<Item> = {
  /** Takes the whole list as it is now, and gives the keys of the groups that may have changed. */
  update(list: readonly Item[]): string[];
  /** In the order of the list. */
  itemsOf(key: string): readonly Item[];
};

/**
 * Keeps a changing list grouped by key. An item that is the same object as before costs one
 * comparison: only new ones are asked for their key.
 */
export function createGrouping<Item extends object>(keyOf: (item: Item) => string): Grouping<Item> {
  const groups = new Map<string, Group<Item>>();
  const listed = new Set<Item>();
  let previous: readonly Item[] = [];
  /** The group of each place of `previous`. */
  let places: Group<Item>[] = [];

  function groupOf(item: Item): Group<Item> {
    const key = keyOf(item);
    let group = groups.get(key);
    if (!group) groups.set(key, (group = { key, items: [], changed: false }));
    return group;
  }

  /** Walks both lists side by side. What was moved counts as having left and come again. */
  function follow(list: readonly Item[], onChange: (group: Group<Item>) => void): Group<Item>[] {
    let place = 0;
    const leaveUpTo = (item?: Item) => {
      for (; place < previous.length && previous[place] !== item; place += 1) {
        listed.delete(previous[place]!);
        onChange(places[place]!);
      }
    };
    const nextPlaces = list.map((item) => {
      if (item !== previous[place] && listed.has(item)) leaveUpTo(item);
      if (item === previous[place]) return places[place++]!;
      listed.add(item);
      const group = groupOf(item);
      onChange(group);
      return group;
    });
    leaveUpTo();
    return nextPlaces;
  }

  return {
    itemsOf: (key) => groups.get(key)?.items ?? [],
    update(list) {
      if (list === previous) return [];
      const changed: Group<Item>[] = [];
      places = follow(list, (group) => {
        if (group.changed) return;
        group.changed = true;
        group.items = [];
        changed.push(group);
      });
      previous = list;
      for (let place = 0; place < list.length; place += 1) {
        const group = places[place]!;
        if (group.changed) group.items.push(list[place]!);
      }
      for (const group of changed) {
        group.changed = false;
        if (group.items.length === 0) groups.delete(group.key);
      }
      return changed.map(({ key }) => key);
    },
  };
}
