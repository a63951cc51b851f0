/** A stand-in's exports. A name that it lacks throws: `undefined` would only show up somewhere else. */
export function knownNames(module: string, names: object): object {
  return new Proxy(names, {
    get(known, name) {
      if (typeof name === 'symbol' || name in known || readByLoaders.includes(name)) {
        return Reflect.get(known, name);
      }
      throw new Error(
        `In Node, ${module} has no ${name}. Add it to its stand-in if it can run here.`,
      );
    },
  });
}

const readByLoaders = ['__esModule', 'default', 'then', 'toJSON', 'asymmetricMatch', '$$typeof'];
