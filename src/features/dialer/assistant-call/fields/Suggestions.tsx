/*
 * Draws a sideways-scrolling row of people to call, an avatar over a one-line caption for each,
 * and hands the pressed person's number to `onChoose`. The people come from `useSuggestedPeople`
 * with its default limit, and nothing about the choice is kept here.
 */
import { ScrollView } from 'react-native';
import { Avatar, avatarSize, PressScale, T, useFontScale, useTokens } from '@/ui';
import { useSuggestedPeople } from '../task/recipient';

export function Suggestions({ onChoose }: { onChoose(number: string): void }) {
  const { space } = useTokens();
  // Widens with large text but never narrows below 64: a font scale of 1.5 gives 96, while 0.8
  // still gives 64.
  const width = 64 * Math.max(1, useFontScale());
  const people = useSuggestedPeople();
  // Stands after the hooks, because their order must stay the same when the list fills or empties.
  if (people.length === 0) return null;
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={{ gap: space.xs, paddingTop: space.xs }}
    >
      {people.map(({ key, name, number, named, caption, spoken }) => (
        <PressScale
          key={key}
          role="button"
          aria-label={spoken}
          accessibilityHint="Chooses them as who it calls."
          onPress={() => onChoose(number)}
          style={() => ({ width, alignItems: 'center', gap: space.xs })}
        >
          <Avatar name={name} size={avatarSize.row} />
          <T
            variant="caption1"
            align="center"
            tabular={!named}
            numberOfLines={1}
            style={{ alignSelf: 'stretch' }}
          >
            {caption}
          </T>
        </PressScale>
      ))}
    </ScrollView>
  );
}
