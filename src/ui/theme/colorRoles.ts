import type { ColorScheme } from '@/platform/display';
import { materialBaseline, type MaterialRole, type MaterialRoles } from './materialRoles';

const sharedSemantics = {
  background: 'surface',
  cellSecondary: 'surfaceContainerLow',
  label: 'onSurface',
  labelSecondary: 'onSurfaceVariant',
  labelTertiary: 'outline',
  separator: 'outlineVariant',
  fill: 'surfaceContainerHighest',
  fillSecondary: 'surfaceContainerHigh',
  keypad: 'surfaceContainerHighest',
  tonal: 'secondaryContainer',
  onTonal: 'onSecondaryContainer',
  tint: 'primary',
  tintText: 'primary',
  onTint: 'onPrimary',
  onTintText: 'onPrimary',
  assistant: 'tertiary',
  assistantSoft: 'tertiaryContainer',
  onAssistantSoft: 'onTertiaryContainer',
  destructive: 'error',
  onDestructive: 'onError',
  you: 'primary',
  onYou: 'onPrimary',
  youSoft: 'primaryContainer',
  onYouSoft: 'onPrimaryContainer',
  them: 'surfaceContainerHigh',
  onThem: 'onSurface',
} as const satisfies Record<string, MaterialRole>;

/** The app's roles that follow the Material scheme. */
export const materialSemantics = {
  light: {
    ...sharedSemantics,
    groupedBackground: 'surfaceContainer',
    cell: 'surfaceContainerLowest',
  },
  dark: {
    ...sharedSemantics,
    groupedBackground: 'surface',
    cell: 'surfaceContainer',
  },
} as const satisfies Record<ColorScheme, Record<string, MaterialRole>>;

/** The app's roles that keep their colour whatever the Material scheme is. */
const fixedRoles = {
  light: {
    scrim: 'rgba(0,0,0,0.32)',
    success: '#1e8e3e',
    warning: '#9c4400',
    warningSoft: '#ffdbc9',
    lineWork: '#006a6a',
    linePersonal: '#a8335f',
    linePublic: '#7c5a3a',
    lineOther: '#7d6400',
    callAccept: '#1e8e3e',
    onCallAccept: '#ffffff',
    callEnd: '#d93025',
    onCallEnd: '#ffffff',
    favourite: '#b58900',
  },
  dark: {
    scrim: 'rgba(0,0,0,0.32)',
    success: '#6dd58c',
    warning: '#ffb68f',
    warningSoft: '#5a2600',
    lineWork: '#4fd8d6',
    linePersonal: '#ffb0c8',
    linePublic: '#e6bf9a',
    lineOther: '#e9c349',
    callAccept: '#6dd58c',
    onCallAccept: '#00391b',
    callEnd: '#ff8a80',
    onCallEnd: '#690005',
    favourite: '#e9c349',
  },
};

export type ColorRole = keyof typeof materialSemantics.light | keyof typeof fixedRoles.light;

export type ColorRoles = Readonly<Record<ColorRole, string>>;

/** The app's colours of a scheme under the Material roles in force. */
export function materialColorRoles(scheme: ColorScheme, roles: MaterialRoles): ColorRoles {
  const mapped = Object.entries(materialSemantics[scheme]).map(([role, name]) => [
    role,
    roles[name],
  ]);
  return { ...Object.fromEntries(mapped), ...fixedRoles[scheme] };
}

/** The colours without a system to ask, and those of the media viewer, dark in every scheme. */
export const colorRoles = {
  android: {
    light: materialColorRoles('light', materialBaseline.light),
    dark: materialColorRoles('dark', materialBaseline.dark),
  },
  ios: {
    dark: { background: '#000000', label: '#ffffff', fill: 'rgba(120,120,128,0.36)' },
  },
};

/** Container and ink of the line tones, where a Material container pair would stand. */
export const materialLineTonals = {
  light: {
    lineWork: { container: '#b6ecea', ink: '#004f4f' },
    linePersonal: { container: '#ffd9e2', ink: '#8a1c4a' },
    lineOther: { container: '#f5e1a4', ink: '#5c4a00' },
    linePublic: { container: '#f6dfc9', ink: '#5a3d22' },
  },
  dark: {
    lineWork: { container: '#004f4f', ink: '#9cf1ef' },
    linePersonal: { container: '#7a2447', ink: '#ffd9e2' },
    lineOther: { container: '#5c4a00', ink: '#f5e1a4' },
    linePublic: { container: '#5a3d22', ink: '#f6dfc9' },
  },
};

/** Android has no colours of increased contrast: the ordinary ones hold. */
export const contrastColor = (color: string, _contrastColor: string) => color;

export const subscribeIncreasedContrast = (_listener: () => void) => () => {};
