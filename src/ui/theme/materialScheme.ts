import { AppState } from 'react-native';
import type { ColorScheme } from '@/platform/display';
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

/** Calls back each time the app comes to the foreground: the wallpaper may have changed. */
export function subscribeMaterialScheme(listener: () => void): () => void {
  const subscription = AppState.addEventListener('change', (state) => {
    if (state === 'active') listener();
  });
  return () => subscription.remove();
}

function withoutOpaqueAlpha(color: string): string {
  return color.toLowerCase().replace(/^(#.{6})ff$/, '$1');
}
