import type { ColorScheme } from '@/platform/display';
import { onForeground } from '@/platform/foreground';
import { dynamicColor, systemColors } from '@/platform/systemColors';
import { materialRoleNames, materialSeed, type MaterialRoles } from './materialRoles';

/** The seed of the scheme, on a system without colours of its own. */
export const hostSeedColor = dynamicColor ? undefined : materialSeed;

/** The system's Material roles, all of them or, when it fails, none. */
export function readMaterialScheme(scheme: ColorScheme): MaterialRoles | undefined {
  try {
    const colors = systemColors(scheme, hostSeedColor);
    const roles = materialRoleNames.map((name) => [name, withoutOpaqueAlpha(colors[name] ?? '')]);
    return roles.every(([, color]) => color) ? Object.fromEntries(roles) : undefined;
  } catch {
    return undefined;
  }
}

/** The system tells nobody of a new wallpaper, so the listener is to look whenever the app is back. */
export const subscribeMaterialScheme = onForeground;

function withoutOpaqueAlpha(color: string): string {
  return color.toLowerCase().replace(/^(#.{6})ff$/, '$1');
}
