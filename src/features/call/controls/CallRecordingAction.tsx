/*
 * Draws the recording control as a switch that fills a row. The left text tells the present state,
 * and the right one is the control's own label. State and press handler both come from the
 * control, so nothing is kept here.
 */
import { PressScale, T, useTokens } from '@/ui';
import { row } from '../boxes';
import type { LiveControl } from '../model/liveControls';

/** The recording control as a row, for when the grid that holds it isn't shown. */
export function CallRecordingAction({ control }: { control?: LiveControl }) {
  // The hook comes before the early return because React needs the same hooks on every render.
  const { space } = useTokens();
  // Without a control there is no row.
  if (!control) return null;
  const { label, accessibilityLabel = label, active, disabled, onPress } = control;
  return (
    <PressScale
      role="switch"
      aria-label={accessibilityLabel}
      aria-checked={active}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      style={() => [
        row,
        { justifyContent: 'space-between', minHeight: 44, gap: space.md },
        { paddingHorizontal: space.sm, opacity: disabled ? 0.45 : 1 },
      ]}
    >
      <T variant="callout" style={{ flexShrink: 1 }}>
        {active ? 'Recording on' : 'Recording off'}
      </T>
      <T variant="callout" weight="600" color="tintText" align="right" style={{ flexShrink: 1 }}>
        {label}
      </T>
    </PressScale>
  );
}
