import type { ColorScheme } from '@/platform/display';

export type AvatarHue = Readonly<{
  name: string;
  /** A gradient, drawn with white ink. */
  apple: { top: string; bottom: string };
  material: Record<ColorScheme, { container: string; ink: string }>;
}>;

/** The order is fixed: the phone's own call card knows a hue by its index. */
export const avatarHues: readonly AvatarHue[] = [
  {
    name: 'sand',
    apple: { top: '#c9b28f', bottom: '#9a8260' },
    material: {
      light: { container: '#ffe08a', ink: '#5a4300' },
      dark: { container: '#5a4300', ink: '#ffe08a' },
    },
  },
  {
    name: 'clay',
    apple: { top: '#caa79b', bottom: '#9b776b' },
    material: {
      light: { container: '#ffdcc9', ink: '#6b3317' },
      dark: { container: '#6b3a24', ink: '#ffdcc9' },
    },
  },
  {
    name: 'blue',
    apple: { top: '#9fb4cf', bottom: '#6f86a6' },
    material: {
      light: { container: '#cfe0ff', ink: '#1d3a66' },
      dark: { container: '#2e4a78', ink: '#d6e4ff' },
    },
  },
  {
    name: 'sage',
    apple: { top: '#a9bc9c', bottom: '#7a906c' },
    material: {
      light: { container: '#c9efc0', ink: '#1f4d17' },
      dark: { container: '#2b5a22', ink: '#c9efc0' },
    },
  },
  {
    name: 'teal',
    apple: { top: '#9dbbb6', bottom: '#6f8f8a' },
    material: {
      light: { container: '#bfeee9', ink: '#0b4b45' },
      dark: { container: '#12514b', ink: '#bfeee9' },
    },
  },
  {
    name: 'violet',
    apple: { top: '#b1a4c8', bottom: '#81739b' },
    material: {
      light: { container: '#e8d7ff', ink: '#4a2b72' },
      dark: { container: '#4d3470', ink: '#eadcff' },
    },
  },
  {
    name: 'lime',
    apple: { top: '#b9bf7c', bottom: '#8a904d' },
    material: {
      light: { container: '#e2ee9e', ink: '#3a4500' },
      dark: { container: '#3d4a10', ink: '#e2ee9e' },
    },
  },
  {
    name: 'rose',
    apple: { top: '#cc9cb0', bottom: '#9c6d81' },
    material: {
      light: { container: '#ffd9e2', ink: '#5c1a30' },
      dark: { container: '#6e2c41', ink: '#ffd9e2' },
    },
  },
];

/** The hue of whoever has no name. */
export const avatarUnknown: AvatarHue = {
  name: 'unknown',
  apple: { top: '#b9bcc4', bottom: '#91959e' },
  material: {
    light: { container: '#e1e2e9', ink: '#43474e' },
    dark: { container: '#32353a', ink: '#c4c6cf' },
  },
};

/**
 * The code units that part a name's words. The list is fixed, so that a person keeps their colour
 * on an engine with another idea of white space.
 */
export const avatarKeySpaces: readonly number[] = [
  9, 10, 11, 12, 13, 32, 160, 5760, 8192, 8193, 8194, 8195, 8196, 8197, 8198, 8199, 8200, 8201,
  8202, 8232, 8233, 8239, 8287, 12288, 65279,
];

const spaces = new RegExp(`[${String.fromCharCode(...avatarKeySpaces)}]+`, 'g');

/** A name with single spaces between its words: what its hue is chosen by. */
export function avatarHueKey(name: string): string {
  return name.replace(spaces, ' ').replace(/^ | $/g, '');
}

/** The index of a key's hue: 32-bit FNV-1a over whole UTF-16 units. */
export function avatarHueIndex(key: string): number {
  let hash = 2166136261;
  for (let index = 0; index < key.length; index++) {
    hash = Math.imul(hash ^ key.charCodeAt(index), 16777619);
  }
  return (hash >>> 0) % avatarHues.length;
}
