/** The parameters of a path that fits the pattern, or nothing. */
export function matchPath(pattern: string, path: string): Record<string, string> | undefined {
  const wanted = pattern.split('/');
  const given = path.split('/');
  const params: Record<string, string> = {};
  for (const [index, part] of wanted.entries()) {
    const segment = given[index];
    if (part === '*') return { ...params, rest: given.slice(index).join('/') };
    if (segment === undefined) return undefined;
    // Throws a `URIError` on a broken escape such as `%zz`, which `isWellEscaped` can find out
    // beforehand.
    if (part.startsWith(':')) params[part.slice(1)] = decodeURIComponent(segment);
    else if (part !== segment) return undefined;
  }
  return wanted.length === given.length ? params : undefined;
}

export function isWellEscaped(path: string): boolean {
  try {
    decodeURIComponent(path);
    return true;
  } catch {
    return false;
  }
}
