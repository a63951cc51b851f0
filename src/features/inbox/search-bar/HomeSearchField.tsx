/*
 * Draws the open search's text field in the same pill as Home's button and fades between the two
 * looks as `collapse` goes to 1. Four animated opacities derive from that one shared value: the
 * back arrow, clear button and typed text fade out, while the search glyph, the owner's avatar and
 * the pill's word fade in. The text itself belongs to the owner, which gets each change through
 * `onChange`.
 */
import type { Ref } from 'react';
import { StyleSheet, View, type TextInput } from 'react-native';
import Animated, { useAnimatedStyle, type SharedValue } from 'react-native-reanimated';
import { leavesKeyboard } from '@/platform/leavesKeyboard';
import { writtenLikeANumber } from '@/presentation';
import { DynamicTextInput, Glyph, RoundButton, T, useTokens } from '@/ui';
import { collapsePreview, collapseRange } from './searchCollapse';
import { OwnerAvatar, SearchPill } from './SearchPill';

type Props = {
  value: string;
  onChange: (text: string) => void;
  onBack: () => void;
  backLabel: string;
  onSubmit: () => void;
  inputRef: Ref<TextInput>;
  collapse: SharedValue<number>;
};

/**
 * Maps the second half of the collapse to 0 to 1: 0.5 gives 0, 0.75 gives 0.5 and 1 gives 1.
 * Smaller values are clamped to 0, so the field keeps its open look while a back gesture is only
 * previewed. The directive is needed because animated styles call this on the UI thread.
 */
function folded(collapse: number): number {
  'worklet';
  return collapseRange(collapse, [collapsePreview, 1], [0, 1]);
}

/** Fully collapsed it looks like Home's pill, to the pixel. */
export function HomeSearchField(props: Props) {
  const { value, onChange, onBack, backLabel, onSubmit, inputRef, collapse } = props;
  const { colors, space, tabular, touchTarget, type } = useTokens();
  // Worked out during render and captured by the animated styles below, which update when it
  // changes.
  const presence = value === '' ? 0 : 1;
  const leaving = useAnimatedStyle(() => ({ opacity: 1 - folded(collapse.value) }));
  const arriving = useAnimatedStyle(() => ({ opacity: folded(collapse.value) }));
  // An empty field shows the pill's word already, as its placeholder.
  const label = useAnimatedStyle(() => ({ opacity: presence * folded(collapse.value) }));
  // With text in the field, this and `label` cross over: at a collapse of 0.75 both are at 0.5.
  // When the field is empty it stays at 1 and the label at 0, or the word would be drawn twice.
  const text = useAnimatedStyle(() => ({ opacity: 1 - presence * folded(collapse.value) }));
  // At both ends the arriving glyph or avatar lies over the button it replaces. The button beneath
  // still gets the presses, as the overlay lets them through. Clearing calls `onChange` with an
  // empty string, since the input shows only the `value` it is given.
  return (
    <SearchPill>
      <View style={{ marginStart: space.xs }}>
        <RoundButton label={backLabel} onPress={onBack}>
          <Animated.View style={leaving}>
            <Glyph name="arrow_back" color={colors.label} />
          </Animated.View>
        </RoundButton>
        <Animated.View style={[styles.over, styles.centred, arriving]}>
          <Glyph name="search" color={colors.labelSecondary} />
        </Animated.View>
      </View>
      <View style={styles.middle}>
        <Animated.View style={[styles.middle, text]}>
          <DynamicTextInput
            ref={inputRef}
            aria-label="Search conversations"
            placeholder="Search"
            placeholderTextColor={colors.labelSecondary}
            cursorColor={colors.tint}
            autoFocus
            autoCorrect={false}
            autoCapitalize="none"
            enterKeyHint="search"
            value={value}
            onChangeText={onChange}
            onSubmitEditing={onSubmit}
            style={[
              type.bodyLarge,
              { flex: 1, padding: 0, color: colors.label },
              writtenLikeANumber(value) && tabular,
            ]}
          />
        </Animated.View>
        <Animated.View aria-hidden style={[styles.over, label]}>
          <T variant="bodyLarge" color="labelSecondary" numberOfLines={1}>
            Search
          </T>
        </Animated.View>
      </View>
      <View {...leavesKeyboard} style={{ width: touchTarget, height: touchTarget }}>
        <Animated.View style={[styles.over, styles.centred, arriving]}>
          <OwnerAvatar />
        </Animated.View>
        {value !== '' && (
          <Animated.View style={leaving}>
            <RoundButton label="Clear search" onPress={() => onChange('')}>
              <Glyph name="close" color={colors.labelSecondary} />
            </RoundButton>
          </Animated.View>
        )}
      </View>
    </SearchPill>
  );
}

/**
 * `over` fills its nearest parent and ignores touches. `centred` is separate because the pill's
 * word must stay at the start, where the typed text begins.
 */
const styles = StyleSheet.create({
  over: { position: 'absolute', inset: 0, justifyContent: 'center', pointerEvents: 'none' },
  centred: { alignItems: 'center' },
  middle: { flex: 1, minWidth: 0, alignSelf: 'stretch' },
});
