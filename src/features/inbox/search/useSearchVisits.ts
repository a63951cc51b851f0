import { useFocusEffect, useNavigation } from 'expo-router';
import { useEffect, useRef, type RefObject } from 'react';
import type { TextInput } from 'react-native';
import { onSystemBack } from '@/platform/systemBack';
import { useLatest, useLatestHandler } from '@/state';
import type { SearchCollapse } from '../search-bar/searchCollapse';

/** A field takes no focus before its screen is back in the window, and nothing says when that is. */
const FOCUS_TRIES_MS = [50, 250];

type Visit = {
  folding: SearchCollapse;
  field: RefObject<TextInput | null>;
  /** The owner is back from another section. */
  onReturn: () => void;
  onBack: () => void;
};

/** A search that was left for another section begins anew; one left for a screen above it goes on. */
export function useSearchVisits(visit: Visit): void {
  const latest = useLatest(visit);
  const navigation = useNavigation();
  const folded = useRef(false);
  const focusedBefore = useRef(false);

  useEffect(() => {
    const sections = navigation.getParent();
    return sections?.addListener('state', () => {
      const state = sections.getState();
      if (folded.current || state?.routes[state.index]?.name === 'search') return;
      folded.current = true;
      latest.current.folding.fold();
    });
  }, [latest, navigation]);

  useFocusEffect(
    useLatestHandler(() => {
      const { folding, field, onReturn } = visit;
      const returning = folded.current;
      if (returning) onReturn();
      if (returning || !focusedBefore.current) folding.expand();
      else folding.reset();
      folded.current = false;
      focusedBefore.current = true;

      const focusField = () => field.current?.isFocused() || field.current?.focus();
      const tries = returning ? FOCUS_TRIES_MS.map((ms) => setTimeout(focusField, ms)) : [];
      const stopListening = onSystemBack(() => {
        latest.current.onBack();
        return true;
      });
      return () => {
        for (const timer of tries) clearTimeout(timer);
        stopListening();
      };
    }),
  );
}
