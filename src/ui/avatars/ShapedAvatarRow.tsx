/*
 * Lays people out in a row, each a button with an avatar over a short caption. The pressed state
 * of each button goes down to its avatar, which shrinks by itself. The button's label carries the
 * full name and whether the person is a favourite, since the avatar is hidden from assistive
 * technology and the caption is shortened.
 */
import { memo } from 'react';
import { View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { T } from '../text';
import { useFontScale, useTokens } from '../theme';
import { avatarSize } from './Avatar';
import { shapeOf, ShapedAvatarContent } from './ShapedAvatar';

/**
 * The key tells people apart in the row, so it must be unique there. A label replaces the caption
 * made from the name.
 */
export type StripPerson = { key: string; name: string; favourite?: boolean; label?: string };

/**
 * Generic so that onPress hands back the caller's own kind of person with all its fields. Wrapping
 * in memo loses that parameter, and the cast after the component restores it.
 */
export type ShapedAvatarRowProps<Person extends StripPerson> = {
  people: readonly Person[];
  diameter?: number;
  slotWidth?: number;
  gap?: number;
  onPress: (person: Person) => void;
};

/** The space between an avatar of the strip and its caption. */
export const avatarCaptionGap = 6;

/** A strip of people to press, each with a short caption. */
export const ShapedAvatarRow = memo(function ShapedAvatarRow<Person extends StripPerson>({
  people,
  diameter = avatarSize.strip,
  slotWidth = 72,
  gap,
  onPress,
}: ShapedAvatarRowProps<Person>) {
  const { space } = useTokens();
  // Captions grow with the font scale and the slots with them: a scale of 1.5 makes 72 into 108,
  // while 0.8 leaves it at 72.
  const minWidth = slotWidth * Math.max(1, useFontScale());
  return (
    <View style={{ flexDirection: 'row', gap: gap ?? space.sm }}>
      {people.map((person) => (
        <Pressable
          key={person.key}
          role="button"
          aria-label={person.favourite ? `${person.name}, favourite` : person.name}
          onPress={() => onPress(person)}
          style={{
            minWidth,
            paddingHorizontal: space.xs,
            alignItems: 'center',
            gap: avatarCaptionGap,
          }}
        >
          {({ pressed }) => (
            <>
              <View aria-hidden>
                <ShapedAvatarContent
                  name={person.name}
                  diameter={diameter}
                  shape={shapeOf(person.favourite)}
                  pressed={pressed}
                />
              </View>
              <T variant="caption1" align="center">
                {person.label ?? contactCaption(person.name)}
              </T>
            </>
          )}
        </Pressable>
      ))}
    </View>
  );
}) as <Person extends StripPerson>(props: ShapedAvatarRowProps<Person>) => React.ReactNode;

/** What a person is called for short: their first word, with the second after a title. */
export function contactCaption(name: string): string {
  // "Ann Lee" gives "Ann" and "Dr. Ann Lee" gives "Dr. Ann". A title alone stays as it is, and a
  // blank name gives an empty caption.
  const [first = '', second] = name.trim().split(/\s+/);
  return second && /^dr\.?$/i.test(first) ? `${first} ${second}` : first;
}
