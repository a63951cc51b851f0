/** Makes a function answer once for each object, for as long as that object lives. */
export function perObject<Key extends object, Value>(make: (key: Key) => Value) {
  let known = new WeakMap<Key, Value>();
  const read = (key: Key): Value => {
    let value = known.get(key);
    if (value === undefined) known.set(key, (value = make(key)));
    return value;
  };
  return Object.assign(read, { forget: () => void (known = new WeakMap()) });
}
