/*
 * Draws a small disc in the colour of a person's status at the lower right of the avatar. A border
 * in the surface's colour sets it apart from what it overlaps. It is positioned absolutely, so the
 * parent's box decides where the corner is.
 */
import { View } from 'react-native';
import { useTokens, type ColorRole } from '../theme';

export type PresenceStatus = 'available' | 'busy' | 'away' | 'onCall';

/**
 * Being a Record, this doesn't compile until a new status gets a colour role too.
 */
const colorRoles: Record<PresenceStatus, ColorRole> = {
  available: 'success',
  busy: 'destructive',
  away: 'labelTertiary',
  onCall: 'warning',
};

/** A person's presence at the corner of their avatar, ringed by the surface behind it. */
export function StatusDot({
  status,
  size,
  surface,
}: {
  status: PresenceStatus;
  size: number;
  surface: string;
}) {
  const { colors } = useTokens();
  const { diameter, ring } = statusDotMetrics(size);
  // The border lies inside the box, so the box is larger by two rings and shifted out by one,
  // which puts the coloured part flush with the corner. An avatar of 44 gets a disc of 11 and a
  // ring of 2, so a box of 15.
  return (
    <View
      style={{
        position: 'absolute',
        right: -ring,
        bottom: -ring,
        width: diameter + 2 * ring,
        height: diameter + 2 * ring,
        borderRadius: diameter,
        borderWidth: ring,
        borderColor: surface,
        backgroundColor: colors[colorRoles[status]],
      }}
    />
  );
}

/**
 * Small avatars keep a dot that can be seen: a size of 20 would give 5 and gets 8, with a ring of
 * 1.5.
 */
export function statusDotMetrics(avatarSize: number): { diameter: number; ring: number } {
  return {
    diameter: Math.max(8, Math.round(avatarSize * 0.24)),
    ring: avatarSize >= 40 ? 2 : 1.5,
  };
}
