/** Repeated taps on a version label will open the developer tools; until these exist it is text. */
export function useDeveloperVersionTap(
  version: string,
  _options: { localBuildOnly?: boolean } = {},
): { version: string; onPress?: () => void } {
  return { version };
}
