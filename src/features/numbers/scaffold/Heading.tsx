/*
 * Draws a page's heading as one column: an optional glyph, a small line above, the title and the
 * subtitle. The normal and the compact form differ in text variants and spacing, which are looked
 * up in one table.
 */
import { View } from 'react-native';
import { Glyph, T, useTokens, type GlyphName } from '@/ui';

type HeroProps = { glyph: GlyphName; assistant?: boolean };

export type HeadingProps = {
  eyebrow?: string;
  title?: string;
  subtitle?: string;
  hero?: HeroProps;
  compactHeading?: boolean;
};

/**
 * `as const` keeps the variant names as literals, so `T` can check them; as plain strings they
 * would lose their type.
 */
const forms = {
  normal: { title: 'headlineLarge', subtitle: 'bodyLarge', gap: 8 },
  compact: { title: 'headlineMediumEmphasized', subtitle: 'bodyMedium', gap: 4 },
} as const;

export function Heading({ eyebrow, title, subtitle, hero, compactHeading }: HeadingProps) {
  // A glyph or an eyebrow alone draws nothing: the heading needs a title or a subtitle. An empty
  // string counts as missing.
  if (!title && !subtitle) return null;
  const form = compactHeading ? forms.compact : forms.normal;
  return (
    <View style={{ gap: form.gap, paddingHorizontal: 8 }}>
      {hero && <Hero {...hero} />}
      {eyebrow ? (
        <T variant="footnote" color="labelSecondary">
          {eyebrow}
        </T>
      ) : null}
      {title ? (
        <T variant={form.title} role="heading" textBreakStrategy="balanced">
          {title}
        </T>
      ) : null}
      {subtitle ? (
        <T variant={form.subtitle} color="labelSecondary" textBreakStrategy="balanced">
          {subtitle}
        </T>
      ) : null}
    </View>
  );
}

/**
 * The glyph takes the assistant's colour on request and the tint colour otherwise.
 */
function Hero({ glyph, assistant }: HeroProps) {
  const { colors, space } = useTokens();
  return (
    <View style={{ paddingBottom: space.sm }}>
      <Glyph name={glyph} size={40} color={assistant ? colors.assistant : colors.tintText} />
    </View>
  );
}
