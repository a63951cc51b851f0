/*
 * Provides the pressable actions of the call details: a text link, a full-width row, a card's pill
 * and the stacked buttons of a form. The first three pass their shared props through `asButton`,
 * so that role, spoken label and disabled state are the same in each, and differ in layout and
 * colour. The form's buttons are left to `ControlGroup`.
 */
import { StyleSheet } from 'react-native';
import { Pressable } from '@/platform/pressable';
import {
  ControlGroup,
  Glyph,
  T,
  useTokens,
  type ColorRole,
  type ControlGroupAction,
  type GlyphName,
} from '@/ui';
import { sheetType } from './sheetType';

type ActionProps = {
  label: string;
  onPress: () => void;
  disabled?: boolean;
  /** Its press costs something: see `Pressable`. */
  onceSeen?: boolean;
  /**
   * Spoken in place of `label`, which it falls back to when left out.
   */
  accessibilityLabel?: string;
};

const DISABLED_OPACITY = 0.4;
/**
 * Lower than the touch target; `CardAction` makes up the rest with `hitSlop`.
 */
const PILL_HEIGHT = 32;

/**
 * Picks the props that `Pressable` gets, so a new field of `ActionProps` has no effect until it is
 * added here.
 */
function asButton(action: ActionProps) {
  const { label, accessibilityLabel = label, disabled = false, onceSeen, onPress } = action;
  const button = { 'aria-label': accessibilityLabel, 'aria-disabled': disabled, disabled, onPress };
  // Passes on the visible label instead of `true`, so the value changes with the wording, as when
  // 'Take over' turns into 'Taking over…'.
  return { role: 'button', ...button, onceSeen: onceSeen ? label : undefined } as const;
}

/**
 * `align` places both the pressable in its parent and the text within it, so a short label stays
 * at the chosen edge of the wider touch target. Being disabled wins over being pressed for the
 * opacity.
 */
export function TextAction({
  tone = 'tintText',
  align = 'flex-end',
  ...action
}: ActionProps & { tone?: ColorRole; align?: 'flex-start' | 'center' | 'flex-end' }) {
  const { touchTarget } = useTokens();
  return (
    <Pressable
      {...asButton(action)}
      style={({ pressed }) => ({
        minWidth: touchTarget,
        minHeight: touchTarget,
        justifyContent: 'center',
        alignSelf: align,
        alignItems: align,
        opacity: action.disabled ? DISABLED_OPACITY : pressed ? 0.6 : 1,
      })}
    >
      <T variant={sheetType.action} color={tone}>
        {action.label}
      </T>
    </Pressable>
  );
}

/**
 * The row is at least a touch target high. `destructive` colours glyph and label alike, while the
 * chevron stays grey.
 */
export function ActionRow({
  glyph,
  destructive,
  chevron,
  ...action
}: ActionProps & { glyph: GlyphName; destructive?: boolean; chevron?: boolean }) {
  const { colors, ripple, space, touchTarget } = useTokens();
  const tone = destructive ? 'destructive' : 'tintText';
  return (
    <Pressable
      {...asButton(action)}
      android_ripple={{ color: ripple }}
      style={[
        styles.row,
        styles.overhanging,
        { minHeight: touchTarget, gap: space.md },
        action.disabled && styles.disabled,
      ]}
    >
      <Glyph name={glyph} size={20} color={colors[tone]} />
      <T variant={sheetType.action} color={tone} style={styles.label}>
        {action.label}
      </T>
      {chevron && <Glyph name="chevron_right" size={20} color={colors.labelSecondary} />}
    </Pressable>
  );
}

/** A small pill, for the actions of a call's card. */
export function CardAction({ glyph, ...action }: ActionProps & { glyph?: GlyphName }) {
  const { colors, ripple, touchTarget } = useTokens();
  // With a touch target of 48 this is (48 - 32) / 2 = 8, so the pill of 32 answers to presses over
  // 8 + 32 + 8 = 48.
  const beyond = (touchTarget - PILL_HEIGHT) / 2;
  return (
    <Pressable
      {...asButton(action)}
      hitSlop={{ top: beyond, bottom: beyond, left: 4, right: 4 }}
      android_ripple={{ color: ripple, foreground: true }}
      style={[
        styles.row,
        styles.pill,
        { backgroundColor: colors.tonal, paddingLeft: glyph ? 12 : 16 },
        action.disabled && styles.disabled,
      ]}
    >
      {glyph && <Glyph name={glyph} size={18} color={colors.onTonal} />}
      <T variant={sheetType.action} color="onTonal" numberOfLines={1} style={styles.label}>
        {action.label}
      </T>
    </Pressable>
  );
}

/** The buttons that end a form, one above the other. */
export function ReviewActions({ actions }: { actions: readonly ControlGroupAction[] }) {
  // `secondary` is taken out and turned into a tone; the other fields go through as they are, in
  // the order given.
  return (
    <ControlGroup
      layout="stack"
      actions={actions.map(({ secondary, ...action }) => ({
        ...action,
        tone: secondary ? 'tonal' : 'primary',
      }))}
    />
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  // The ripple reaches past the glyph, which stays in line with the text above it.
  overhanging: {
    marginHorizontal: -12,
    paddingHorizontal: 12,
    borderRadius: 12,
    overflow: 'hidden',
  },
  label: { flexShrink: 1 },
  disabled: { opacity: DISABLED_OPACITY },
  pill: {
    // Large type makes it higher.
    minHeight: PILL_HEIGHT,
    maxWidth: '100%',
    gap: 6,
    paddingVertical: 4,
    paddingRight: 16,
    borderRadius: 999,
    overflow: 'hidden',
  },
});
