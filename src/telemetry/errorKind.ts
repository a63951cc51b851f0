const tellingNames = ['AbortError', 'TimeoutError', 'TypeError', 'RangeError', 'SyntaxError'];

/** What kind of failure this was, in one of a few words that say nothing of its cause. */
export function errorKind(error: unknown): string {
  const { status } = Object(error) as { status?: unknown };
  if (typeof status === 'number') return `http_${Math.floor(status / 100)}xx`;
  const name = errorName(error);
  return name !== undefined && tellingNames.includes(name) ? name : 'error';
}

export function errorName(error: unknown): string | undefined {
  const { name } = Object(error) as { name?: unknown };
  return typeof name === 'string' ? name : undefined;
}
