export { Avatar, avatarSize, type AvatarProps } from './Avatar';
export { avatarIdentity, forgetAvatarIdentities, type AvatarIdentity } from './avatarIdentity';
export { avatarFontSize } from './AvatarMonogram';
export { avatarPaint, type AvatarPaint } from './avatarPaint';
export { CookieImage, type PhotoSource } from './AvatarPhoto';
export { InitialTile } from './InitialTile';
export { cookieMorph, MorphingAvatarContent } from './MorphingAvatar';
export { ShapedAvatar, ShapedAvatarContent, type ShapedAvatarProps } from './ShapedAvatar';
export {
  avatarCaptionGap,
  contactCaption,
  ShapedAvatarRow,
  type ShapedAvatarRowProps,
  type StripPerson,
} from './ShapedAvatarRow';
export { CookieFace, ShapeFace } from './ShapeFace';
export type { AvatarShape } from './shapes';
export type { PresenceStatus } from './StatusDot';
