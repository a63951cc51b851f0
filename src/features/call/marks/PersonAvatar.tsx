/*
 * Shows a person's avatar, with the assistant's badge on its lower right corner when asked for.
 * Without the badge it is a plain Avatar with its status.
 */
import { View } from 'react-native';
import { Avatar, avatarSize, useTokens, type AvatarProps } from '@/ui';
import { disc } from '../boxes';
import { AssistantMark } from './AssistantMark';

type PersonAvatarProps = Omit<AvatarProps, 'shape'> & {
  /** The assistant's badge takes the place of the status dot. */
  assistant?: boolean;
};

/**
 * `status` is taken out of the rest props, so that the branch with the badge doesn't pass it on
 * and the two can't overlap.
 */
export function PersonAvatar({
  assistant = false,
  size = avatarSize.row,
  status,
  ...avatar
}: PersonAvatarProps) {
  if (!assistant) return <Avatar {...avatar} size={size} status={status} />;
  return (
    <View style={{ width: size, height: size, flexShrink: 0 }}>
      <Avatar {...avatar} size={size} />
      <AssistantBadge surface={avatar.surface} />
    </View>
  );
}

/**
 * It is positioned absolutely and hangs 3 past the right edge and 2 past the bottom, so its parent
 * must have the avatar's exact size.
 */
export function AssistantBadge({ surface }: { surface?: string }) {
  const { colors } = useTokens();
  return (
    <View
      style={[
        disc(20, surface ?? colors.cell),
        { position: 'absolute', right: -3, bottom: -2 },
        { borderWidth: 2, borderColor: surface ?? colors.background },
      ]}
    >
      <AssistantMark size={11} color={colors.assistant} />
    </View>
  );
}
