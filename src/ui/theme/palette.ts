/*
 * Turns the colour roles of a scheme into the smaller set of names that the screen styles take.
 * Four of them are first mixed over the chrome and come out as opaque hex, so they match their
 * role only on that ground; the others are handed on unchanged.
 */
import type { ColorScheme } from '@/platform/display';
import type { ColorRoles } from './colorRoles';
import { composite } from './colorText';

export type Palette = ReturnType<typeof legacyPalette>;

/** The short palette behind the shared screen styles. */
export function legacyPalette(roles: ColorRoles, scheme: ColorScheme) {
  // The ground of the mixes below. It has to be opaque, since composite ignores the alpha of its
  // background.
  const chrome = scheme === 'dark' ? roles.cell : roles.groupedBackground;
  return {
    background: roles.groupedBackground,
    panel: roles.cell,
    raised: composite(roles.fillSecondary, chrome),
    border: roles.separator,
    text: roles.label,
    muted: roles.labelSecondary,
    subtle: roles.labelSecondary,
    placeholder: roles.labelTertiary,
    accent: roles.tintText,
    accentDark: composite(roles.youSoft, chrome),
    blue: roles.tint,
    peach: roles.warning,
    onAccent: roles.onTintText,
    ai: roles.assistant,
    aiSoft: composite(roles.assistantSoft, chrome),
    avatar: composite(roles.tonal, chrome),
    chrome,
    success: roles.success,
    destructive: roles.destructive,
  };
}
