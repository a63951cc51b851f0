import { FilterChips } from './FilterChips';
import type { FiltersProps } from './filterOptions';
import { SegmentedFilters } from './SegmentedFilters';

/** A choice of one among a few. */
export function Filters<Value extends string>({
  variant,
  ...choice
}: FiltersProps<Value> & { variant?: 'segmented' }) {
  return variant === 'segmented' ? <SegmentedFilters {...choice} /> : <FilterChips {...choice} />;
}
