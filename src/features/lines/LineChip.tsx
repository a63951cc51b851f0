/*
 * Shows the current line on a chip and all the choices in a dropdown, both drawn from the one list
 * that `useLineChoices` builds. Pressing the chip opens the menu, and pressing an item goes
 * through `choose`. Only the open state lives here; the chosen line belongs to the caller.
 */
import { useState } from 'react';
import { haptics } from '@/platform/haptics';
import {
  AssistChip,
  buttonColors,
  ContentGlyph,
  DropdownMenu,
  MenuCheck,
  MenuItem,
  useTokens,
} from '@/ui';
import { useLineChoices, type PickerLine } from './lineChoices';
import { ComposeLineMark } from './LineMarkGlyph';

export type LinePickerProps = {
  value: string | undefined;
  lines: readonly PickerLine[];
  onChange(lineId: string): void;
};

/** The chip that says from which line a text goes out. */
export function LineChip({ value, lines, onChange }: LinePickerProps) {
  const { material, touchTarget } = useTokens();
  // `current` is undefined when `value` matches no line, and the chip then reads "Send from"
  // without a mark.
  const { choices, current } = useLineChoices(lines, value);
  const [open, setOpen] = useState(false);

  function choose(lineId: string) {
    setOpen(false);
    // The menu has closed by now, but choosing the same line again gives no haptic and no
    // `onChange`.
    if (lineId === value) return;
    haptics.select();
    onChange(lineId);
  }

  // The chip is disabled when all choices are, which includes an empty list, as `every` is true
  // there. A current line is never disabled, so it keeps the chip usable.
  return (
    <DropdownMenu
      open={open}
      onDismiss={() => setOpen(false)}
      style={{
        minHeight: touchTarget,
        flexShrink: 1,
        justifyContent: 'center',
        alignItems: 'flex-start',
      }}
      anchor={
        <AssistChip
          label={current?.mark.label ?? 'Send from'}
          accessibilityLabel={`Send from, ${current?.title ?? 'No line'}`}
          leading={current && <ComposeLineMark mark={current.mark} />}
          trailing={<ContentGlyph name="arrow_drop_down" size={18} />}
          colors={buttonColors('tonal', false, material)}
          disabled={choices.every(({ disabled }) => disabled)}
          onPress={() => setOpen(true)}
        />
      }
    >
      {choices.map(({ id, title, mark, selected, disabled }) => (
        <MenuItem
          key={id}
          label={title}
          disabled={disabled}
          leading={<ComposeLineMark mark={mark} glyph={24} />}
          trailing={selected && <MenuCheck />}
          onPress={() => choose(id)}
        />
      ))}
    </DropdownMenu>
  );
}
