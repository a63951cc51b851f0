export { flip } from './flip';
export { GroupedRow, type GroupedRowProps } from './GroupedRow';
export { GroupedSection, type GroupedSectionProps } from './GroupedSection';
export { IconCircle } from './IconCircle';
export { materialTonal, type Tonal } from './materialTonal';
export { OptionalText } from './OptionalText';
export { resolveMaterialGlyph, resolveRowGlyph, type RowGlyph } from './rowGlyph';
export {
  rowAccessibility,
  rowKind,
  rowLabel,
  rowTitleRole,
  showsCheck,
  showsChevron,
  switchLabel,
  titleVoice,
  toggleDisabled,
  type RowKind,
  type RowModel,
  type RowToggle,
} from './rowRules';
export {
  personRowContent,
  SegmentedRow,
  SegmentedSurface,
  type SegmentedRowProps,
} from './SegmentedRow';
export { SystemSwitch } from './SystemSwitch';
