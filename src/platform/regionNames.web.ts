let names: Intl.DisplayNames | undefined;

/** Absent where the browser knows no name for the code. */
export function regionName(code: string): string | undefined {
  try {
    // oxlint-disable-next-line no-restricted-properties -- its absence is caught
    names ??= new Intl.DisplayNames(undefined, { type: 'region' });
    return names.of(code);
  } catch {
    return undefined;
  }
}
