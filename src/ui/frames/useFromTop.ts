import { useEffect, useRef } from 'react';
import type { SectionList } from 'react-native';

/** Whenever a list shows something else, which `shown` names, it begins at its top again. */
export function useFromTop<Item, Section>(shown: string) {
  const list = useRef<SectionList<Item, Section>>(null);
  useEffect(() => {
    list.current?.getScrollResponder()?.scrollTo({ y: 0, animated: false });
  }, [shown]);
  return list;
}
