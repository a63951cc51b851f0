/*
 * Turns phone numbers into people for the recording list: those already on it, and contacts who
 * could be added. Both hooks start from the active exceptions of the given settings and return the
 * same shape, so one kind of tile can show either. Results are memoized on the store values and
 * arguments they are built from.
 */
import { useMemo } from 'react';
import { activeRecordingExceptions, type CallRecordingSettings, formatVizezNumber } from '@/domain';
import { countriesOf, numberListCandidates, numberListRows } from '@/presentation';
import { useVizezShallow, useVizezState } from '@/workspace';

/** Someone on the list of exceptions, or someone who could be put on it. */
export type ListedPerson = { key: string; name: string; detail?: string; numbers: string[] };

/**
 * The arrow function passes the number alone; handing the formatter to `map` directly would also
 * give it the index. Two numbers become one line, separated by a comma.
 */
const shown = (numbers: readonly string[]) =>
  numbers.map((number) => formatVizezNumber(number)).join(', ');

/**
 * Without a saved name, the first number becomes the title and there is no detail, so the number
 * isn't shown twice. `numbers` still holds them all for removal.
 */
export function useListedPeople(settings: CallRecordingSettings): ListedPerson[] {
  const names = useVizezState((vizez) => vizez.names);
  return useMemo(
    () =>
      numberListRows(activeRecordingExceptions(settings), names).map(({ key, name, numbers }) =>
        name
          ? { key, name, detail: shown(numbers), numbers }
          : { key, name: shown(numbers.slice(0, 1)), numbers },
      ),
    [settings, names],
  );
}

/** The first contacts by that name who aren't wholly on the list. No query finds nobody. */
export function useListMatches(
  settings: CallRecordingSettings,
  query: string | undefined,
  most: number,
): ListedPerson[] {
  const contacts = useVizezState((vizez) => vizez.contacts);
  const names = useVizezState((vizez) => vizez.names);
  const countries = useVizezShallow(countriesOf);
  return useMemo(() => {
    if (query === undefined) return [];
    // The list is cut to `most` before mapping, so numbers are formatted for the shown matches
    // alone.
    return numberListCandidates(
      contacts,
      names,
      activeRecordingExceptions(settings),
      query,
      countries,
    )
      .slice(0, most)
      .map(({ contact: { id, name }, numbers }) => ({
        key: id,
        name,
        detail: shown(numbers),
        numbers,
      }));
  }, [settings, contacts, names, countries, query, most]);
}
