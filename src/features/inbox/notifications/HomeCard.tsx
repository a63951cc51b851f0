/*
 * Draws a tonal card whose content is stacked from parts, each a glyph with its message and a
 * wrapping row of buttons beneath. The card sets the ground and the spacing, a part takes its
 * buttons as children, and a button picks its colours by whether it is filled. No state is held
 * here: labels, busy flags and handlers come in as props.
 */
import type { PropsWithChildren } from 'react';
import { View } from 'react-native';
import { Glyph, MaterialButton, T, useContentColor, useTokens, type GlyphName } from '@/ui';

/** What Home asks of its owner, above the conversations. */
export function HomeCard({ children }: PropsWithChildren) {
  const { colors, radius, space } = useTokens();
  return (
    <View
      role="summary"
      style={{
        marginHorizontal: space.lg,
        marginVertical: space.xs,
        paddingTop: space.lg,
        paddingStart: space.lg,
        paddingEnd: space.sm,
        paddingBottom: space.xs,
        gap: space.xs,
        borderRadius: radius.card,
        backgroundColor: colors.tonal,
      }}
    >
      {children}
    </View>
  );
}

/**
 * The card pads its end with `sm` but its start with `lg`, so the message row adds an end padding
 * of its own. The button row goes without it and reaches closer to the edge.
 */
export function CardPart(props: PropsWithChildren<{ glyph: GlyphName; message: string }>) {
  const { colors, space } = useTokens();
  return (
    <View>
      <View
        style={{ flexDirection: 'row', alignItems: 'center', gap: space.md, paddingEnd: space.sm }}
      >
        <Glyph name={props.glyph} color={colors.onTonal} />
        <T variant="bodyMedium" color="onTonal" style={{ flex: 1 }}>
          {props.message}
        </T>
      </View>
      <View
        style={{
          flexDirection: 'row',
          flexWrap: 'wrap',
          justifyContent: 'flex-end',
          gap: space.sm,
          paddingVertical: space.xs,
        }}
      >
        {props.children}
      </View>
    </View>
  );
}

type ActionProps = {
  label: string;
  /** In place of the label, where that alone could be another card's. */
  spoken?: string;
  filled?: boolean;
  busy?: boolean;
  disabled?: boolean;
  onceSeen?: boolean;
  onPress(): void;
};

/**
 * A busy action is disabled too, so callers need not set both. `spoken` falls back to `label` when
 * it is undefined.
 */
export function CardAction(props: ActionProps) {
  const { label, spoken = label, filled, busy, disabled, onceSeen, onPress } = props;
  const { colors, space } = useTokens();
  return (
    <MaterialButton
      accessibilityLabel={spoken}
      colors={
        filled ? { container: colors.tint, content: colors.onTint } : { content: colors.onTonal }
      }
      minHeight={40}
      busy={busy}
      disabled={disabled || busy}
      onceSeen={onceSeen ? spoken : undefined}
      onPress={onPress}
      style={{ paddingHorizontal: filled ? space.xxl : space.md }}
    >
      <ActionText>{label}</ActionText>
    </MaterialButton>
  );
}

/**
 * The hook is called here, beneath `MaterialButton`, because a context that a parent provides
 * can't be read from `CardAction`, which renders above the button.
 */
function ActionText({ children }: { children: string }) {
  return (
    <T variant="labelLarge" style={{ color: useContentColor() }}>
      {children}
    </T>
  );
}
