import { Text } from 'react-native';
import { Glyph } from '../glyphs';

/** The initials, or a person where there are none, in the middle of an avatar of this size. */
export function AvatarMonogram({
  initials,
  size,
  ink,
}: {
  initials: string | null;
  size: number;
  ink: string;
}) {
  if (!initials) return <Glyph name="person" filled size={Math.round(size * 0.5)} color={ink} />;
  return (
    <Text
      // The disc doesn't grow with the owner's font size, so its letters don't either.
      allowFontScaling={false}
      numberOfLines={1}
      style={{
        color: ink,
        fontSize: avatarFontSize(initials, size),
        fontWeight: '500',
        letterSpacing: 0,
        includeFontPadding: false,
      }}
    >
      {initials}
    </Text>
  );
}

export function avatarFontSize(initials: string, size: number): number {
  return Math.round(size * (Array.from(initials).length > 1 ? 0.36 : 0.4));
}
