import { perObject } from '@/presentation';

/** Makes a function answer once for each list and its measures, for as long as the list lives. */
export function perList<List extends object, Measures extends number[], Value>(
  make: (list: List, ...measures: Measures) => Value,
): (list: List, ...measures: Measures) => Value {
  const answersFor = perObject((_: List) => new Map<string, { value: Value }>());
  return (list, ...measures) => {
    const answers = answersFor(list);
    const key = measures.join();
    const answer = answers.get(key) ?? { value: make(list, ...measures) };
    answers.set(key, answer);
    return answer.value;
  };
}
