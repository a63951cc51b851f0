type Fields = Readonly<Record<string, unknown>>;

/**
 * `next`, made of the objects of `previous` wherever the two say the same, so that readers can tell
 * what changed by identity. For JSON-like values: an absent field and an undefined one are alike.
 */
export function shareStructure<Value>(previous: unknown, next: Value): Value {
  // What comes back is equal to `next` field by field, so it has its type.
  return share(previous, next) as Value;
}

/** Whether two JSON-like values say the same. */
export function deepEqual(a: unknown, b: unknown): boolean {
  return Object.is(share(a, b), a);
}

function share(previous: unknown, next: unknown): unknown {
  if (previous === next) return previous;
  if (Array.isArray(previous) && Array.isArray(next)) return shareItems(previous, next);
  if (isFields(previous) && isFields(next)) return shareFields(previous, next);
  return next;
}

function shareFields(previous: Fields, next: Fields): Fields {
  let same = true;
  let copy: Record<string, unknown> | undefined;
  for (const name of Object.keys(next)) {
    const value = share(previous[name], next[name]);
    if (!Object.is(value, previous[name])) same = false;
    if (!Object.is(value, next[name])) (copy ??= { ...next })[name] = value;
  }
  same &&= Object.keys(previous).every((name) => name in next || previous[name] === undefined);
  return same ? previous : (copy ?? next);
}

function shareItems(previous: readonly unknown[], next: readonly unknown[]): readonly unknown[] {
  const counterpart = createCounterparts(previous);
  let same = previous.length === next.length;
  let copy: unknown[] | undefined;
  for (let index = 0; index < next.length; index++) {
    const item = next[index];
    if (item === previous[index]) continue;
    const value = share(counterpart(item, index), item);
    if (!Object.is(value, previous[index])) same = false;
    if (!Object.is(value, item)) (copy ??= [...next])[index] = value;
  }
  return same ? previous : (copy ?? next);
}

/** Records are matched by their ids: a new one at the top of a list moves all the others down. */
function createCounterparts(previous: readonly unknown[]) {
  let shift = 0;
  let places: Map<string | undefined, number> | undefined;
  return (item: unknown, index: number): unknown => {
    const id = idOf(item);
    if (id === undefined || idOf(previous[index]) === id) return previous[index];
    const shifted = previous[index + shift];
    if (shifted === item || idOf(shifted) === id) return shifted;
    places ??= new Map(previous.map((other, place) => [idOf(other), place]));
    const place = places.get(id);
    if (place === undefined) return undefined;
    shift = place - index;
    return previous[place];
  };
}

function idOf(item: unknown): string | undefined {
  return isFields(item) && typeof item.id === 'string' ? item.id : undefined;
}

/** Maps, sets, dates and errors keep what they hold elsewhere than in their fields. */
function isFields(value: unknown): value is Fields {
  return typeof value === 'object' && Object.prototype.toString.call(value) === '[object Object]';
}
