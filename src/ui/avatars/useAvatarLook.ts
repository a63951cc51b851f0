import { useTokens } from '../theme';
import { avatarIdentity } from './avatarIdentity';
import { avatarPaint } from './avatarPaint';

/** A person's initials, the fill of the shape behind them and the ink on it. */
export function useAvatarLook(name: string) {
  const { platform, scheme } = useTokens();
  const { initials, hue } = avatarIdentity(name);
  const { top: fill, ink } = avatarPaint(hue, platform, scheme);
  return { initials, fill, ink };
}
