/** Whether two JSON values say the same. An absent field and an undefined one are alike. */
export function sameData(a: unknown, b: unknown): boolean {
  if (a === b) return true;
  if (typeof a !== 'object' || typeof b !== 'object' || a === null || b === null) return false;
  if (Array.isArray(a) !== Array.isArray(b)) return false;
  const names = new Set([...Object.keys(a), ...Object.keys(b)]);
  return [...names].every((name) => sameData(fieldOf(a, name), fieldOf(b, name)));
}

function fieldOf(value: object, name: string): unknown {
  return (value as Record<string, unknown>)[name];
}
