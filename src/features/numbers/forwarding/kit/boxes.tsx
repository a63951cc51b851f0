/*
 * The containers of the forwarding pages: a card, a row, a titled section and a warning. They take
 * their measures from `look` and the theme tokens, and leave optional wording to `OptionalText`
 * and `Footnote`, which draw nothing without text.
 */
import type { PropsWithChildren } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';
import { LiveView } from '@/platform/liveView';
import { Glyph, T, useTokens } from '@/ui';
import { look } from './look';
import { Footnote, OptionalText } from './texts';

type Styled = PropsWithChildren<{ style?: StyleProp<ViewStyle> }>;

/**
 * `style` comes last in the list, so a caller can override any of the measures, the shadow
 * included. `dimmed` sets the opacity of the whole card, so its text and glyphs fade along with
 * the background.
 */
export function Card({
  children,
  raised = false,
  dimmed = false,
  style,
}: Styled & { raised?: boolean; dimmed?: boolean }) {
  const { colors, space } = useTokens();
  return (
    <View
      style={[
        {
          gap: space.md,
          padding: space.lg,
          borderRadius: look.cardRadius,
          borderCurve: 'continuous',
          backgroundColor: colors.cell,
          opacity: dimmed ? 0.55 : 1,
        },
        raised && { boxShadow: '0 2px 12px rgba(0, 0, 0, 0.08)' },
        style,
      ]}
    >
      {children}
    </View>
  );
}

/** A glyph, its texts and a control, side by side. */
export function Row({ children, style }: Styled) {
  // The caller's `style` follows the defaults, so a row can wrap, or align to the top beside text
  // of several lines.
  return (
    <View style={[{ flexDirection: 'row', alignItems: 'center', gap: 12 }, style]}>{children}</View>
  );
}

export function Section({
  title,
  footer,
  children,
}: PropsWithChildren<{ title?: string; footer?: string }>) {
  // The title gives null when empty, because React Native does not allow a bare string, even an
  // empty one, directly inside a `View`. The footer needs no such test, as `Footnote` makes its
  // own.
  return (
    <View style={{ gap: 8 }}>
      {title ? (
        <T
          variant={look.sectionTitle}
          weight="600"
          color={look.sectionColor}
          role="heading"
          style={{ paddingHorizontal: look.inset }}
        >
          {title}
        </T>
      ) : null}
      {children}
      <Footnote text={footer} />
    </View>
  );
}

type WarnBannerProps = { title: string; detail?: string; footnote?: string };

/**
 * As an assertive live region it interrupts a screen reader when it appears or changes, so it
 * suits only what cannot wait.
 */
export function WarnBanner({ title, detail, footnote }: WarnBannerProps) {
  const { colors, space } = useTokens();
  return (
    <LiveView
      role="alert"
      aria-live="assertive"
      style={{ gap: 6, padding: space.lg, borderRadius: 20, backgroundColor: colors.warningSoft }}
    >
      <Row style={{ gap: space.sm }}>
        <Glyph name="warning" filled size={18} color={colors.warning} />
        <T variant={look.bannerTitle} style={{ flex: 1 }}>
          {title}
        </T>
      </Row>
      <OptionalText text={detail} variant="subheadline" color="label" />
      <OptionalText text={footnote} variant="caption1" />
    </LiveView>
  );
}
