/*
 * Puts together the search for a new number: the field, hints, filter chips, results and a late
 * error. The search itself lives in `picker`, which the caller passes in; the one state kept here
 * is the chosen locality. The chips show one of two choices, how to read a single word or which
 * locality to keep, and the locality is also what narrows the results below.
 */
import { useState } from 'react';
import { View } from 'react-native';
import type { NumberDiscoveryResult } from '@/domain';
import { haptics } from '@/platform/haptics';
import { SegmentedSurface, useTokens } from '@/ui';
import { availableNumberCountries } from '@/workspace';
import { Note } from './Note';
import { PickerFilters, type FilterChoice } from './PickerFilters';
import { PickerResults } from './PickerResults';
import { resultFilters } from './resultFilters';
import { SearchField } from './SearchField';
import { spellHint, spelling } from './searchText';
import type { NumberPickerState } from './useNumberPicker';

type NumberPickerProps = {
  picker: NumberPickerState;
  /** Its first word is suggested as one to spell. */
  accountName?: string;
  /**
   * Called with the number whose row is pressed; nothing is ordered here.
   */
  onReview: (quote: NumberDiscoveryResult) => void;
  surface?: 'page' | 'sheet';
};

/**
 * The error note at the end is left out when the search failed, because `PickerResults` then shows
 * that error in place of the numbers.
 */
export function NumberPicker({ picker, accountName, onReview, surface }: NumberPickerProps) {
  const { colors, material, space } = useTokens();
  const { token } = picker;
  // Called on each render, even when the reading choice takes its place among the chips: it is a
  // hook, and its filter still applies to the results.
  const localities = useLocalityChoice(picker);
  return (
    <SegmentedSurface value={surface === 'sheet' ? material.surfaceContainerHigh : colors.cell}>
      <View style={{ gap: space.sm }}>
        <SearchField text={picker.text} onChange={picker.setText} onClear={picker.clear} />
        {token.kind === 'partial' && <Note text={token.hint} />}
        {['browse', 'digits'].includes(token.kind) && <Note text={spellHint(accountName)} />}
        <PickerFilters country={countryChoice(picker)} {...(readingChoice(picker) ?? localities)} />
        <PickerResults picker={picker} filter={localities.filter} onReview={onReview} />
        {!picker.failed && <Note warning text={picker.error} />}
      </View>
    </SegmentedSurface>
  );
}

function countryChoice({ country, chooseCountry }: NumberPickerState) {
  const options = availableNumberCountries.map(({ code, name }) => ({
    key: code,
    label: name,
    selected: code === country,
    onPress: () => chooseCountry(code),
  }));
  // Falls back to the bare code when the chosen country isn't among those available.
  return { name: options.find(({ selected }) => selected)?.label ?? country, options };
}

/** A single word may be one to spell, or the name of a place. */
function readingChoice({ token, text, asPlace, setAsPlace }: NumberPickerState) {
  const typed = text.trim();
  // Text with a space inside, such as 'new york', offers no choice of reading, so the chips fall
  // back to localities. The text is trimmed first, so a space typed after one word doesn't count.
  if ((token.kind !== 'word' && token.kind !== 'place') || /\s/.test(typed)) return undefined;
  const spelled = spelling(typed);
  return {
    filters: [
      { value: 'word', label: spelled ? `${spelled.word} = ${spelled.digits}` : 'Spell it' },
      { value: 'place', label: 'A place' },
    ],
    filter: asPlace ? 'place' : 'word',
    onFilter: (value) => setAsPlace(value === 'place'),
  } satisfies FilterChoice;
}

/** A locality is chosen among the results of one search, and ends with them. */
function useLocalityChoice({ results, partial }: NumberPickerState) {
  // The choice is stored together with the results it was made in. Once a search brings another
  // array, the comparison below fails and the filter reads 'all' again, with no effect needed to
  // reset it.
  const [chosen, setChosen] = useState({ results, filter: 'all' });
  // A single filter would leave nothing to choose, so chips appear from two on, and not while the
  // search text is partial.
  const filters = resultFilters(results).map(({ id, label }) => ({ value: id, label }));
  return {
    filters: filters.length > 1 && !partial ? filters : undefined,
    filter: chosen.results === results ? chosen.filter : 'all',
    onFilter(filter) {
      haptics.select();
      setChosen({ results, filter });
    },
  } satisfies FilterChoice;
}
