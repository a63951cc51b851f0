import type { MaterialColors, MaterialColorsOptions } from '@expo/ui/jetpack-compose';
import { requireOptionalNativeModule } from 'expo';
import type { ColorScheme } from './display';

type ColorFacility = {
  isDynamicColorAvailable: boolean;
  getMaterialColors(options: MaterialColorsOptions): MaterialColors;
};

// The package's own entry loads every native control it has, so its module is asked directly.
// A browser has none.
const facility = requireOptionalNativeModule<ColorFacility>('ExpoUI');

/** Whether the phone takes its colours from the owner's wallpaper. */
export const dynamicColor = facility?.isDynamicColorAvailable ?? false;

/** The system's Material colours by role name: its own, or generated from the seed. */
export function systemColors(scheme: ColorScheme, seedColor?: string): Partial<MaterialColors> {
  return facility?.getMaterialColors(seedColor ? { scheme, seedColor } : { scheme }) ?? {};
}
