import { sameItems } from './sameItems';

type Order<Value> = (one: Value, other: Value) => number;

export type OrderedList<Value> = {
  values(): readonly Value[];
  /** Makes the values of these keys again and puts them in their places. None takes a key out. */
  renew(keys: Iterable<string>, make: (key: string, previous?: Value) => Value | undefined): void;
};

/** A sorted list that is never sorted whole again, and stays the same object while its values do. */
export function createOrderedList<Value extends object>(order: Order<Value>): OrderedList<Value> {
  const byKey = new Map<string, Value>();
  let values: readonly Value[] = [];
  return {
    values: () => values,
    renew(keys, make) {
      const outdated = new Set<Value>();
      const made: Value[] = [];
      for (const key of new Set(keys)) {
        const previous = byKey.get(key);
        const value = make(key, previous);
        if (previous) outdated.add(previous);
        if (value) {
          byKey.set(key, value);
          made.push(value);
        } else {
          byKey.delete(key);
        }
      }
      const kept = outdated.size ? values.filter((value) => !outdated.has(value)) : values;
      const next = merged(kept, made.toSorted(order), order);
      if (!sameItems(next, values)) values = next;
    },
  };
}

function merged<Value>(many: readonly Value[], few: readonly Value[], order: Order<Value>) {
  const start: Value[] = [];
  let taken = 0;
  for (const value of few) {
    while (taken < many.length && order(many[taken]!, value) <= 0) start.push(many[taken++]!);
    start.push(value);
  }
  return start.concat(many.slice(taken));
}
