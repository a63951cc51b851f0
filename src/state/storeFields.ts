import { isUpdater, type Store, type Update } from './store';

export type Patch<Fields> = Partial<Fields> | ((current: Fields) => Partial<Fields>);

/** Changes some fields of a store's record. When they hold those values already, nobody is told. */
export function patchStore<Fields extends object>(
  store: Store<Fields>,
  patch: Patch<Fields>,
): void {
  store.set((current) => {
    const fields = typeof patch === 'function' ? patch(current) : patch;
    const changed = (Object.keys(fields) as (keyof Fields)[]).some(
      (name) => !Object.is(fields[name], current[name]),
    );
    return changed ? { ...current, ...fields } : current;
  });
}

/** The setter of one field, which takes a value or a function from the old value to the new. */
export function fieldSetter<Fields extends object, Name extends keyof Fields>(
  store: Store<Fields>,
  name: Name,
): (update: Update<Fields[Name]>) => void {
  return (update) =>
    store.set((current) => {
      const value = isUpdater(update) ? update(current[name]) : update;
      return Object.is(value, current[name]) ? current : { ...current, [name]: value };
    });
}
