/*
 * Draws the modes of an assistant call as a group of radio cards. The selection belongs to the
 * caller: a press reports the mode through `onChoose`, and the card changes only when `selected`
 * comes back with it. The chosen card then gets its fill, a check mark and other corners, which
 * move there on a spring.
 */
import { StyleSheet, View } from 'react-native';
import { useAnimatedStyle } from 'react-native-reanimated';
import type { AssistantCallMode } from '@/domain';
import {
  AnimatedPressable,
  Glyph,
  T,
  useSpringValue,
  useTokens,
  withAlpha,
  type GlyphName,
} from '@/ui';

type Mode = AssistantCallMode['mode'];

export const MODES_TITLE = 'How it handles the call';

/**
 * Typed as a record over all modes, so a mode added to the domain type does not compile until it
 * has a glyph here.
 */
export const modeGlyphs: Record<Mode, GlyphName> = {
  handle: 'task_alt',
  lead: 'record_voice_over',
  notes: 'edit_note',
  ping: 'notifications_active',
};

/**
 * Not drawn by `ModeCards`, so the caller places it. It shares its text with the group's
 * accessibility label, which keeps the two alike.
 */
export function ModesTitle() {
  return (
    <T variant="titleSmall" weight="600" color="tintText" role="heading">
      {MODES_TITLE}
    </T>
  );
}

type ModeCardsProps = {
  modes: readonly AssistantCallMode[];
  selected: Mode;
  onChoose(mode: Mode): void;
};

export function ModeCards({ modes, selected, onChoose }: ModeCardsProps) {
  return (
    <View role="radiogroup" aria-label={MODES_TITLE} style={styles.cards}>
      {modes.map((option) => (
        <ModeCard
          key={option.mode}
          option={option}
          selected={option.mode === selected}
          onPress={() => onChoose(option.mode)}
        />
      ))}
    </View>
  );
}

type ModeCardProps = { option: AssistantCallMode; selected: boolean; onPress(): void };

/**
 * An unavailable card stays visible but cannot be pressed. Its hint gives the reason in place of
 * the detail, while the detail is still drawn, faded.
 */
function ModeCard({ option, selected, onPress }: ModeCardProps) {
  const { mode, title, detail, available, unavailableReason } = option;
  const { colors, material, ripple, stateLayer, touchTarget } = useTokens();
  const corners = useChoiceCorners(selected);
  const outline = available
    ? colors.separator
    : withAlpha(material.onSurface, stateLayer.disabledContainer);
  // Chosen takes precedence over unavailable, so a card that is both still gets the filled
  // surface. The border keeps its width and only changes colour, so choosing a card does not shift
  // its content.
  const surface = selected
    ? { borderColor: colors.assistantSoft, backgroundColor: colors.assistantSoft }
    : { borderColor: outline };
  // The name of a colour, not a colour value: the texts take the name itself, and the glyphs look
  // it up in `colors`.
  const ink = selected ? 'onAssistantSoft' : 'labelSecondary';
  return (
    <AnimatedPressable
      role="radio"
      aria-label={title}
      accessibilityHint={available ? detail : unavailableReason}
      aria-checked={selected}
      aria-disabled={!available}
      disabled={!available}
      onPress={onPress}
      android_ripple={{ color: ripple, foreground: true }}
      style={[styles.card, { minHeight: touchTarget }, surface, corners]}
    >
      <View style={{ gap: 8, opacity: available ? 1 : stateLayer.disabledContent }}>
        <View style={styles.glyphs}>
          <Glyph name={modeGlyphs[mode]} size={24} filled={selected} color={colors[ink]} />
          {selected && <Glyph name="check_circle" size={20} filled color={colors[ink]} />}
        </View>
        <T variant="titleSmall" color={selected ? ink : 'label'} numberOfLines={1}>
          {title}
        </T>
        <T variant="bodySmall" color={ink}>
          {detail}
        </T>
      </View>
    </AnimatedPressable>
  );
}

/**
 * A new target radius sets the spring going, and the animated style reads its value as it moves.
 * The card puts this style last, so nothing before it can fix the radius.
 */
function useChoiceCorners(selected: boolean) {
  const target = useTokens().radius[selected ? 'choiceChosen' : 'choice'];
  const radius = useSpringValue(target, 'expressive');
  return useAnimatedStyle(() => ({ borderRadius: radius.value }));
}

/**
 * The basis of 47% puts two cards in a row: in a width of 360 they take 338.4 plus a gap of 8, and
 * a third does not fit. Growing shares out the remaining 13.6, and an odd last card fills its row.
 */
const styles = StyleSheet.create({
  cards: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  card: { flexBasis: '47%', flexGrow: 1, padding: 16, borderWidth: 1, overflow: 'hidden' },
  glyphs: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
});
