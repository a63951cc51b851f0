// Colours chosen by a name. No views: code without a screen enters here, as `@/ui/hues`.
export { accountTileFill, accountTileInk, accountTones } from './accountTile';
export {
  avatarHueIndex,
  avatarHueKey,
  avatarHues,
  avatarKeySpaces,
  avatarUnknown,
  type AvatarHue,
} from './avatarHues';
