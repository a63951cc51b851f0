import { useTokens } from '../theme';
import type { ButtonColors } from './actionTones';
import { MaterialButton, type MaterialButtonProps } from './MaterialButton';

export type ToggleButtonProps = Omit<MaterialButtonProps, 'colors' | 'checked' | 'busy'> & {
  checked: boolean;
  colors?: ButtonColors;
  checkedColors?: ButtonColors;
};

/** A button that stays on. It says so twice: by its colours, and by turning from round to square. */
export function ToggleButton({ colors, checkedColors, style, ...button }: ToggleButtonProps) {
  const { material } = useTokens();
  const off = { container: material.surfaceContainerHighest, content: material.onSurface };
  const on = { container: material.primary, content: material.onPrimary };
  return (
    <MaterialButton
      {...button}
      colors={button.checked ? (checkedColors ?? on) : (colors ?? off)}
      style={[button.checked && { borderRadius: Math.round(button.minHeight * 0.3) }, style]}
    />
  );
}
