import { useLocalSearchParams } from 'expo-router';

/**
 * What the page was opened with, as texts. A link comes from outside and can name a parameter twice,
 * which the router gives as a list; the first counts.
 */
export function useRouteTexts<Params extends Partial<Record<keyof Params, string>>>(): Params {
  const given = Object.entries(useLocalSearchParams());
  return Object.fromEntries(
    given.map(([name, value]) => [name, Array.isArray(value) ? value[0] : value]),
  ) as Params;
}
