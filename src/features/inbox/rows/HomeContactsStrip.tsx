/*
 * Shows people as a row of avatars that scrolls sideways, under one of two headings. The layout
 * hook turns the number of people, the window's width and the font scale into an inset and a gap,
 * which the scroll view and the avatar row then apply. A press on a person goes to the owner by
 * contact id, while the large heading's link navigates by itself.
 */
import { router } from 'expo-router';
import { memo } from 'react';
import { ScrollView, useWindowDimensions, View } from 'react-native';
import { clamp } from '@/domain';
import { Pressable } from '@/platform/pressable';
import type { StripPerson } from '@/presentation';
import { Glyph, ShapedAvatarRow, T, useFontScale, useTokens } from '@/ui';
import { HomeSectionTitle } from './HomeSectionTitle';

export const stripSlotWidth = 72;
const SPREAD_SLOTS = 5;

/** A few people are spread over the width; more stand side by side and scroll. */
export function useStripLayout(count: number): { inset: number; gap: number } {
  // With an inset of 16, a width of 412 and a font scale of 1, five slots take 360, and (412 - 32
  // - 360) / 4 gives a gap of 5. At a width of 480 the result is 22, held to 16; at a font scale
  // of 1.3 it is negative, held to 0.
  const inset = useTokens().space.lg;
  const { width } = useWindowDimensions();
  // Slots grow with large type, but a font scale below 1 doesn't narrow them.
  const slots = SPREAD_SLOTS * stripSlotWidth * Math.max(1, useFontScale());
  // Five slots have four gaps between them. The number of people doesn't enter here, so two people
  // stand as far apart as five do.
  const spread = (width - 2 * inset - slots) / (SPREAD_SLOTS - 1);
  return { inset, gap: count > SPREAD_SLOTS ? 0 : clamp(spread, 0, inset) };
}

type Props = {
  people: readonly StripPerson[];
  onOpenPerson: (contactId: string) => void;
  heading?: 'title' | 'section';
};

export const HomeContactsStrip = memo(function HomeContactsStrip(props: Props) {
  const { people, onOpenPerson, heading = 'title' } = props;
  const { space } = useTokens();
  const { inset, gap } = useStripLayout(people.length);
  return (
    <View>
      {heading === 'title' ? <StripTitle /> : <HomeSectionTitle title="Contacts" />}
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={{ paddingHorizontal: inset, paddingBottom: space.xxs }}
      >
        <ShapedAvatarRow
          people={people}
          slotWidth={stripSlotWidth}
          gap={gap}
          onPress={({ contactId }) => onOpenPerson(contactId)}
        />
      </ScrollView>
    </View>
  );
});

function StripTitle() {
  const { colors, radius, ripple, space, touchTarget } = useTokens();
  // Shared by the heading's row and the link inside it, so that both are at least one touch target
  // high.
  const row = { flexDirection: 'row', alignItems: 'center', minHeight: touchTarget } as const;
  return (
    <View
      style={[
        row,
        { justifyContent: 'space-between', paddingStart: space.xxl, paddingEnd: space.lg },
      ]}
    >
      <T variant="titleLarge" emphasized role="heading">
        Contacts
      </T>
      <Pressable
        role="button"
        aria-label="See all contacts"
        onPress={() => router.navigate('/contacts')}
        android_ripple={{ color: ripple, foreground: true }}
        style={[
          row,
          {
            gap: space.xs,
            paddingHorizontal: space.md,
            borderRadius: radius.capsule,
            overflow: 'hidden',
          },
        ]}
      >
        <T variant="labelLarge" color="tintText">
          See all
        </T>
        <Glyph name="arrow_forward" size={18} color={colors.tintText} />
      </Pressable>
    </View>
  );
}
