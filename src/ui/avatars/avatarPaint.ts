import type { ColorScheme } from '@/platform/display';
import type { AvatarHue } from '../hues/avatarHues';

export type AvatarPaint = Readonly<{ top: string; bottom: string; ink: string }>;

/** A flat Material container with its ink on Android, a gradient under white elsewhere. */
export function avatarPaint(hue: AvatarHue, platform: string, scheme: ColorScheme): AvatarPaint {
  if (platform !== 'android') return { ...hue.apple, ink: '#ffffff' };
  const { container, ink } = hue.material[scheme];
  return { top: container, bottom: container, ink };
}
