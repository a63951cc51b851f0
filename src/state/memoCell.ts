/** Computes again only when an argument is no longer the very same as last time. */
export function memoCell<Args extends readonly unknown[], Result>(
  compute: (...args: Args) => Result,
): (...args: Args) => Result {
  let last: { args: Args; result: Result } | undefined;
  return (...args) => {
    const known = last;
    if (known && args.every((arg, place) => Object.is(arg, known.args[place]))) return known.result;
    last = { args, result: compute(...args) };
    return last.result;
  };
}
