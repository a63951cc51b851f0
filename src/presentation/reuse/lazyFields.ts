/**
 * Makes a function that gives a record fields which are worked out when they are read. Of ten years
 * of records a screenful is drawn, and only those should pay for their dates. A copy made by
 * spreading holds the values.
 */
export function lazyFields<Source, Name extends string>(
  readers: Record<Name, (source: Source) => string>,
) {
  const descriptors: PropertyDescriptorMap = {};
  for (const [name, read] of Object.entries<(source: Source) => string>(readers)) {
    descriptors[name] = {
      enumerable: true,
      configurable: true,
      get(this: Source) {
        return read(this);
      },
    };
  }
  return <Given extends Source>(record: Given) =>
    Object.defineProperties(record, descriptors) as Given & Readonly<Record<Name, string>>;
}
