/*
 * Translates the props of ordinary screens for NativeAction: `quiet` counts as secondary and picks
 * the text tone unless a tone is given, `glyph` is handed over as `icon`, and the rest passes
 * through unchanged.
 */
import type { KitIcon } from './kitIcons';
import { NativeAction, type MaterialActionProps } from './MaterialAction';

export type ButtonProps = Pick<
  MaterialActionProps,
  | 'label'
  | 'onPress'
  | 'secondary'
  | 'tone'
  | 'destructive'
  | 'disabled'
  | 'onceSeen'
  | 'size'
  | 'fill'
  | 'accessibilityLabel'
  | 'accessibilityHint'
> & {
  /** A text button, unless a tone is given. */
  quiet?: boolean;
  glyph?: KitIcon;
};

/** The button of ordinary screens. */
export function Button({ secondary, quiet, tone, glyph, ...action }: ButtonProps) {
  return (
    <NativeAction
      {...action}
      secondary={secondary || quiet}
      tone={tone ?? (quiet ? 'text' : undefined)}
      icon={glyph}
    />
  );
}
