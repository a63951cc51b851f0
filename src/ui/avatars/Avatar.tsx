import { memo } from 'react';
import { View } from 'react-native';
import { useTokens } from '../theme';
import { AvatarMonogram } from './AvatarMonogram';
import { AvatarPhoto, type PhotoSource } from './AvatarPhoto';
import { ShapeFace } from './ShapeFace';
import { StatusDot, type PresenceStatus } from './StatusDot';
import { useAvatarLook } from './useAvatarLook';

export const avatarSize = {
  mark: 20,
  inline: 24,
  toolbar: 32,
  list: 40,
  row: 44,
  strip: 56,
  hero: 96,
};

export type AvatarProps = {
  name: string;
  size?: number;
  /** Nothing is drawn for it here: favourites are given the cookie as their shape. */
  favourite?: boolean;
  shape?: 'cookie';
  status?: PresenceStatus;
  photo?: PhotoSource;
  /** The colour of what lies behind the avatar. */
  surface?: string;
};

/** A person as a disc with their initials, under their photo when there is one. */
export const Avatar = memo(function Avatar({
  name,
  size = avatarSize.row,
  shape,
  status,
  photo,
  surface,
}: AvatarProps) {
  const { colors } = useTokens();
  const { initials, fill, ink } = useAvatarLook(name);
  const cookie = shape === 'cookie';
  return (
    <View aria-hidden style={{ width: size, height: size, flexShrink: 0 }}>
      <ShapeFace shape={cookie ? 'cookie9' : 'circle'} size={size} color={fill}>
        <AvatarMonogram initials={initials} size={size} ink={ink} />
      </ShapeFace>
      {photo !== undefined && <AvatarPhoto source={photo} size={size} cookie={cookie} />}
      {status && <StatusDot status={status} size={size} surface={surface ?? colors.background} />}
    </View>
  );
});
