/*
 * Draws a settings-like row in which the whole width is the switch for touch and for screen
 * readers. It holds no state: a press reports the opposite of `value`, and the row changes only
 * once the parent passes the new value back.
 */
import { haptics } from '@/platform/haptics';
import { Pressable } from '@/platform/pressable';
import { T } from '../text';
import { useTokens } from '../theme';
import { MaterialSwitch } from './MaterialSwitch';

export type CaptureToggleProps = {
  label: string;
  value: boolean;
  onChange: (value: boolean) => void;
  disabled?: boolean;
};

/** A label and a switch across the full width, pressed and read out as one. */
export function CaptureToggle({ label, value, onChange, disabled }: CaptureToggleProps) {
  const { ripple, space, touchTarget } = useTokens();
  return (
    <Pressable
      role="switch"
      aria-label={label}
      aria-checked={value}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={() => {
        // The haptic gets the value being switched to, the same one that `onChange` receives.
        haptics.toggle(!value);
        onChange(!value);
      }}
      android_ripple={{ color: ripple }}
      style={{
        flexDirection: 'row',
        alignItems: 'center',
        gap: space.md,
        minHeight: touchTarget,
      }}
    >
      <T variant="bodyLarge" style={{ flex: 1 }}>
        {label}
      </T>
      <MaterialSwitch value={value} disabled={disabled} />
    </Pressable>
  );
}
