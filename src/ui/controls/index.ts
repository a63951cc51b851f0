export { ActionLabel, type ActionLabelProps } from './ActionLabel';
export {
  actionHeight,
  actionMetrics,
  actionMinHeight,
  centredInTarget,
  sidedShape,
  type ActionSize,
} from './actionMetrics';
export {
  actionTone,
  buttonColors,
  toneColors,
  toneContentColor,
  toneControls,
  type ActionTone,
  type ButtonColors,
} from './actionTones';
export { BareButton } from './BareButton';
export { Button, type ButtonProps } from './Button';
export {
  ButtonGroup,
  ButtonGroupRow,
  type ButtonGroupItem,
  type ButtonGroupProps,
} from './ButtonGroup';
export { CaptureToggle, type CaptureToggleProps } from './CaptureToggle';
export { DismissArea } from './DismissArea';
export { EmptyState, type EmptyStateProps } from './EmptyState';
export { FilterChip, type FilterChipProps } from './FilterChips';
export type { FilterOption } from './filterOptions';
export { Filters } from './Filters';
export { GlassIconButton, type GlassIconButtonProps } from './glass/GlassIconButton';
export {
  GlassCapsule,
  GlassPanel,
  type GlassCapsuleProps,
  type GlassPanelProps,
} from './glass/GlassPanel';
export { GlassProminentButton, type GlassProminentButtonProps } from './glass/GlassProminentButton';
export { IconButton, type IconButtonProps } from './IconButton';
export { kitIcons, type KitIcon } from './kitIcons';
export { MaterialAction, NativeAction, type MaterialActionProps } from './MaterialAction';
export { MaterialButton, useContentColor, type MaterialButtonProps } from './MaterialButton';
export { MaterialHost, type MaterialHostProps } from './MaterialHost';
export { MaterialSwitch, useSwitchColors, type MaterialSwitchProps } from './MaterialSwitch';
export { Chrome, Panel, type PanelProps } from './Panel';
export { RoundButton } from './RoundButton';
export { useDisplayScale } from './useDisplayScale';
export { AssistChip, type AssistChipProps } from './AssistChip';
export { Checkbox, RadioButton } from './ChoiceMarks';
export { ExtendedFloatingButton } from './ExtendedFloatingButton';
export { FloatingToolbar } from './FloatingToolbar';
export { ContentGlyph, GlyphButton, type GlyphButtonProps } from './GlyphButton';
export { ToggleButton, type ToggleButtonProps } from './ToggleButton';
export { ControlGroup, type ControlGroupAction, type ControlGroupProps } from './ControlGroup';
