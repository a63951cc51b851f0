/*
 * Shows a floating button whose label folds away beside its glyph. The label stays mounted and is
 * measured in a scroller that leaves it its natural width, so the surrounding view can animate
 * between that width and 0. The accessibility label is set on the button itself, so it keeps its
 * name when folded.
 */
import { useState } from 'react';
import { ScrollView } from 'react-native';
import Animated from 'react-native-reanimated';
import type { GlyphName } from '../glyphs';
import { motionTokens } from '../motion';
import { T } from '../text';
import { useReducedMotion, useTokens } from '../theme';
import { ContentGlyph } from './GlyphButton';
import { MaterialButton } from './MaterialButton';

export type ExtendedFloatingButtonProps = {
  label: string;
  glyph: GlyphName;
  onPress: () => void;
  /** Folded, it shows its glyph alone. */
  expanded?: boolean;
};

/** Material's extended floating button; whoever shows it places it. */
export function ExtendedFloatingButton({
  label,
  glyph,
  onPress,
  expanded = true,
}: ExtendedFloatingButtonProps) {
  const { elevation, material, radius, space } = useTokens();
  // With reduced motion the transition takes 0 ms, so the label appears or goes at once.
  const still = useReducedMotion();
  // Undefined until the first layout, when an expanded label simply takes its natural width. The
  // measured width is rounded up, 83.2 to 84 for example, so that a fraction lost can't clip the
  // text. A new label is measured again.
  const [labelWidth, setLabelWidth] = useState<number>();
  return (
    <MaterialButton
      accessibilityLabel={label}
      colors={{ container: material.primaryContainer, content: material.onPrimaryContainer }}
      minHeight={56}
      onPress={onPress}
      style={{
        paddingHorizontal: space.lg,
        borderRadius: radius.cell,
        boxShadow: elevation.raised,
      }}
    >
      <ContentGlyph name={glyph} />
      <Animated.View
        style={{
          width: expanded ? labelWidth : 0,
          opacity: expanded ? 1 : 0,
          pointerEvents: 'none',
          transitionProperty: ['width', 'opacity'],
          transitionDuration: still ? 0 : motionTokens.duration.quick,
        }}
      >
        {/* In a scroller the label keeps its own width while the room for it closes. */}
        <ScrollView
          horizontal
          scrollEnabled={false}
          showsHorizontalScrollIndicator={false}
          style={{ flexGrow: 0 }}
        >
          <T
            variant="titleMedium"
            numberOfLines={1}
            onLayout={({ nativeEvent }) => setLabelWidth(Math.ceil(nativeEvent.layout.width))}
            style={{ paddingStart: space.sm, color: material.onPrimaryContainer }}
          >
            {label}
          </T>
        </ScrollView>
      </Animated.View>
    </MaterialButton>
  );
}
