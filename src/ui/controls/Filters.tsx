/*
 * Picks the control for a choice: `wrapped` shows chips on several lines, `segmented` the
 * segmented control, and no variant a line of chips that scrolls sideways.
 */
import { ChipGroup, FilterChips } from './FilterChips';
import type { FiltersProps } from './filterOptions';
import { SegmentedFilters } from './SegmentedFilters';

/** A choice of one among a few. */
export function Filters<Value extends string>({
  variant,
  ...choice
}: FiltersProps<Value> & { variant?: 'segmented' | 'wrapped' }) {
  if (variant === 'wrapped') return <ChipGroup {...choice} wrap />;
  return variant === 'segmented' ? <SegmentedFilters {...choice} /> : <FilterChips {...choice} />;
}
