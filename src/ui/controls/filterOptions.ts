import { haptics } from '@/platform/haptics';

export type FilterOption<Value extends string = string> = {
  value: Value;
  label: string;
  /** Replaces the label for a screen reader. */
  accessibilityLabel?: string;
};

export type FiltersProps<Value extends string = string> = {
  /** Names the choice for a screen reader. */
  label?: string;
  value: Value;
  onChange: (value: Value) => void;
  options: readonly FilterOption<Value>[];
  disabled?: boolean;
};

/** What a press on an option does: nothing on the one already chosen. */
export function pickOption<Value extends string>(
  option: FilterOption<Value>,
  { value, onChange }: FiltersProps<Value>,
): void {
  if (option.value === value) return;
  haptics.select();
  onChange(option.value);
}
