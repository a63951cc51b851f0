/*
 * Finds a container and its ink for a colour role by trying three sources in order: the line
 * colours of the scheme, the table of Material roles, and last a neutral container with the
 * caller's own ink.
 */
import type { ColorScheme } from '@/platform/display';
import { materialLineTonals } from '../theme/colorRoles';
import type { ColorRole } from '../theme/colorRoles';
import type { MaterialRole, MaterialRoles } from '../theme/materialRoles';

export type Tonal = { container: string; ink: string };

const primary = ['primaryContainer', 'onPrimaryContainer'] as const;
const neutral = ['surfaceContainerHighest', 'onSurfaceVariant'] as const;

/**
 * Partial on purpose: a role left out, such as 'warning', falls through to the fallback ink.
 */
const tonalRoles: Partial<Record<ColorRole, readonly [MaterialRole, MaterialRole]>> = {
  tint: primary,
  tintText: primary,
  you: primary,
  assistant: ['tertiaryContainer', 'onTertiaryContainer'],
  destructive: ['errorContainer', 'onErrorContainer'],
  tonal: ['secondaryContainer', 'onSecondaryContainer'],
  label: neutral,
  labelSecondary: neutral,
  labelTertiary: neutral,
  fill: neutral,
  fillSecondary: neutral,
};

/** The soft pair of colours that stands for a role: a container and the ink on it. */
export function materialTonal(
  role: ColorRole,
  material: MaterialRoles,
  scheme: ColorScheme,
  fallbackInk: string,
  inactive = false,
): Tonal {
  // Swapped before either lookup, so an inactive row loses a line's colours too and turns neutral.
  const shown = inactive ? 'labelSecondary' : role;
  const lineTonals: Partial<Record<ColorRole, Tonal>> = materialLineTonals[scheme];
  const lineTonal = lineTonals[shown];
  if (lineTonal) return lineTonal;
  const roles = tonalRoles[shown];
  return roles
    ? { container: material[roles[0]], ink: material[roles[1]] }
    : { container: material.surfaceContainerHighest, ink: fallbackInk };
}
