/*
 * Shows the current value as a chip, and opens a menu anchored to it. Whether the menu is open is
 * kept here, while the value and the selected option come in as props, so a choice shows on the
 * chip once the caller renders again.
 */
import { useState } from 'react';
import { haptics } from '@/platform/haptics';
import {
  AssistChip,
  buttonColors,
  ContentGlyph,
  DropdownMenu,
  MenuOptionItems,
  useTokens,
  type MenuOption,
} from '@/ui';

export type PopUpOption = MenuOption & { onPress(): void };

type TintedPopUpProps = {
  value: string;
  options: readonly PopUpOption[];
  accessibilityLabel: string;
  disabled?: boolean;
  /**
   * 'tint' gives the outlined chip colours, 'secondary' the tonal ones.
   */
  tone?: 'tint' | 'secondary';
};

/** A chip that shows a value and opens the menu of the others. */
export function TintedPopUp({
  value,
  options,
  accessibilityLabel,
  disabled,
  tone = 'tint',
}: TintedPopUpProps) {
  const { material, touchTarget } = useTokens();
  const [open, setOpen] = useState(false);

  // Closes the menu whatever was picked. The option already selected ends there, without a tick or
  // `onPress`. Another one ticks here, so its own handler should stay silent.
  function choose({ selected, onPress }: PopUpOption) {
    setOpen(false);
    if (selected) return;
    haptics.select();
    onPress();
  }

  return (
    <DropdownMenu
      open={open}
      onDismiss={() => setOpen(false)}
      style={{ minHeight: touchTarget, maxWidth: '55%', justifyContent: 'center' }}
      anchor={
        <AssistChip
          label={value}
          accessibilityLabel={`${value}, ${accessibilityLabel}, change`}
          trailing={<ContentGlyph name="arrow_drop_down" size={18} />}
          colors={buttonColors(tone === 'tint' ? 'outlined' : 'tonal', false, material)}
          disabled={disabled}
          onPress={() => setOpen(true)}
        />
      }
    >
      <MenuOptionItems options={options} choose={choose} />
    </DropdownMenu>
  );
}
