/*
 * Draws the top of a contact's page: the avatar with name and subtitle, and the row of call,
 * message and ask buttons. The buttons take their enabled state and their actions from the card.
 * The row measures its own width and drops the glyphs when a third of it can't hold the longest
 * label beside one.
 */
import { useState } from 'react';
import { useWindowDimensions, View, type LayoutChangeEvent } from 'react-native';
import {
  ButtonGroupRow,
  MorphingAvatarContent,
  T,
  useFontScale,
  useTokens,
  type ButtonGroupItem,
} from '@/ui';
import type { ContactCard } from '../card/useContactCard';
import { Footnote } from './tiles';

export const heroAvatarSize = 112;
const LONGEST_LABEL = 67;
/** An action's glyph, gap and padding. */
const AROUND_LABEL = 52;

export function Hero({ card }: { card: ContactCard }) {
  const { space } = useTokens();
  const { name } = card;
  const subtitle = card.subtitle(' · ');
  // The avatar is hidden from screen readers, as the heading beneath it already says the name.
  return (
    <View style={{ alignItems: 'center', paddingTop: space.sm, paddingBottom: space.xl }}>
      <View aria-hidden style={{ marginBottom: space.lg }}>
        <MorphingAvatarContent
          name={name}
          diameter={heroAvatarSize}
          favourite={card.favourite.favourite}
        />
      </View>
      <T variant="headlineMedium" emphasized align="center" role="heading">
        {name}
      </T>
      {subtitle ? (
        <T variant="bodyMedium" color="labelSecondary" align="center">
          {subtitle}
        </T>
      ) : null}
    </View>
  );
}

export function Actions({ card }: { card: ContactCard }) {
  const { name, actions, canAsk, canCall, canMessage, lineNote } = card;
  const items: ButtonGroupItem[] = [
    {
      key: 'call',
      label: 'Call',
      icon: 'call',
      tone: 'primary',
      disabled: !canCall,
      accessibilityLabel: `Call ${name}`,
      onceSeen: true,
      // Wrapped, so that nothing the button may pass is taken for the number that call also
      // accepts.
      onPress: () => actions.call(),
    },
    {
      key: 'message',
      label: 'Message',
      icon: 'chat',
      tone: 'tonal',
      disabled: !canMessage,
      accessibilityLabel: `Message ${name}`,
      onPress: () => actions.message(),
    },
    {
      key: 'ask',
      label: 'Ask',
      icon: 'graphic_eq',
      tone: 'tertiary',
      disabled: !canAsk,
      accessibilityLabel: `Ask assistant to call ${name}`,
      onPress: () => actions.ask(),
    },
  ];
  const { fits, onLayout } = useRoomForGlyphs();
  // The glyphs go from all three buttons together, so the row stays even.
  const shown = fits ? items : items.map((item) => ({ ...item, icon: undefined }));
  return (
    <View onLayout={onLayout}>
      <ButtonGroupRow items={shown} variant="standard" size="m" />
      {lineNote && <Footnote>{lineNote}</Footnote>}
    </View>
  );
}

/** On a narrow phone or in large type, "Message" has no room beside its glyph. */
function useRoomForGlyphs() {
  const { space } = useTokens();
  const window = useWindowDimensions();
  // A first guess from the window, less space.lg at each side, until onLayout reports the real
  // width.
  const [width, setWidth] = useState(window.width - 2 * space.lg);
  // Only the label grows with the type size. At a scale of 1 a button needs 52 + 67 = 119; at 1.5
  // it needs 52 + 100.5 = 152.5.
  const needed = AROUND_LABEL + LONGEST_LABEL * useFontScale();
  // Two gaps are taken off before dividing among three buttons. If space.sm is 8, a width of 380
  // gives 364 / 3, about 121, which fits 119; a width of 370 gives 118, which doesn't.
  return {
    fits: (width - 2 * space.sm) / 3 >= needed,
    onLayout: ({ nativeEvent }: LayoutChangeEvent) => setWidth(nativeEvent.layout.width),
  };
}
