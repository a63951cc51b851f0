type Action = (...args: never[]) => unknown;

/** The functions among an object's fields. */
export type ActionsOf<Model> = {
  [Name in keyof Model as Model[Name] extends Action ? Name : never]: Model[Name];
};

/**
 * The actions of whichever object is current when one is called. Each name always gives the same
 * function, so views can keep them in effects and hand them on without being drawn again.
 */
export function createForwarders<Model extends object>(
  current: () => Model,
  missing: (name: string) => string,
): ActionsOf<Model> {
  const forwarders = new Map<string, Action>();
  const forwarderOf =
    (name: string): Action =>
    (...args) => {
      const action: unknown = Reflect.get(current(), name);
      if (typeof action !== 'function') throw new Error(missing(name));
      return action(...args);
    };
  return new Proxy({} as ActionsOf<Model>, {
    get(_, name) {
      // With a `then`, the object would be taken for a promise by whatever awaits it.
      if (typeof name !== 'string' || name === 'then') return undefined;
      if (!forwarders.has(name)) forwarders.set(name, forwarderOf(name));
      return forwarders.get(name);
    },
  });
}
