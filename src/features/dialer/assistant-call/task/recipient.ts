import { useMemo } from 'react';
import { formatVizezNumber, isReachableNumber } from '@/domain';
import { perObject, type PersonThread } from '@/presentation';
import { selectPeople, useVizezState } from '@/workspace';
import { useDialNumber } from '../../dial/dialState';
import { useSavedPerson } from '../../dial/useDialStatus';
import { suggestedPerson, type SuggestedPerson } from './suggestedPerson';

export type CallRecipient = {
  typed: string;
  /** In E.164; empty while the text is no number. */
  number: string;
  display: string;
  name: string | null;
  error: string | null;
};

/** Of two people with one number, the one who stands higher on Home. */
const peopleByNumber = perObject((people: readonly PersonThread[]) => {
  const index = new Map<string, PersonThread>();
  for (const person of people)
    for (const number of person.numbers) if (!index.has(number)) index.set(number, person);
  return index;
});

export function useRecipient(): CallRecipient {
  const { destination: typed, number, error } = useDialNumber();
  const saved = useSavedPerson(number);
  const people = useVizezState(selectPeople);
  return useMemo(() => {
    if (!number) return { typed, number, display: typed, name: null, error };
    const display = formatVizezNumber(number);
    const name = saved?.name || peopleByNumber(people).get(number)?.name;
    // A stranger's thread is named by the number, which needn't be said twice.
    const named = name !== undefined && name !== display && name !== number;
    return { typed, number, display, name: named ? name : null, error };
  }, [saved, error, number, people, typed]);
}

/** The people of the newest conversations, each with the number used last. Senders who can't be called are passed over. */
export function useSuggestedPeople(limit = 8): readonly SuggestedPerson[] {
  const people = useVizezState(selectPeople);
  return useMemo(() => {
    const suggested = new Map<string, SuggestedPerson>();
    for (const { key, name, contact, numbers } of people) {
      if (suggested.size >= limit) break;
      const number = numbers.find((one) => isReachableNumber(one));
      const id = contact?.id ?? key;
      if (number && !suggested.has(id)) suggested.set(id, suggestedPerson(key, name, number));
    }
    return [...suggested.values()];
  }, [limit, people]);
}
