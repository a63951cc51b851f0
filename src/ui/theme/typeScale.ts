/*
 * Builds the table of text styles, keyed by the Material names and by a second set of names that
 * lead to them. Base styles pass through a face function, gain an emphasized twin, and are then
 * shared with their aliases. Only display and headline styles get the caller's face function,
 * which depends on whether one family can hold several weights; the others leave the font family
 * unset.
 */
import type { TextStyle } from 'react-native';
import { fontFamily } from './typefaces';

export type TypeStyle = {
  fontSize: number;
  lineHeight: number;
  /**
   * There is no 600, though a family exists for it: emphasis goes from 500 straight to 700.
   */
  fontWeight: '400' | '500' | '700';
  letterSpacing: number;
  fontFamily?: string;
};

/** Puts a display or headline style into the display face. */
export type HeroFace = (style: TypeStyle) => TypeStyle;

const style = (
  fontSize: number,
  lineHeight: number,
  fontWeight: TypeStyle['fontWeight'],
  letterSpacing: number,
): TypeStyle => ({ fontSize, lineHeight, fontWeight, letterSpacing });

/**
 * An entry moved from here to plainStyles would lose the display face, and so would its aliases.
 */
const heroStyles = {
  displayLarge: style(57, 64, '400', -0.25),
  displayMedium: style(45, 52, '400', 0),
  displaySmall: style(36, 44, '400', 0),
  headlineLarge: style(32, 40, '400', 0),
  headlineMedium: style(28, 36, '400', 0),
  headlineSmall: style(24, 32, '400', 0),
};

const plainStyles = {
  titleLarge: style(22, 28, '400', 0),
  titleMedium: style(16, 24, '500', 0.15),
  titleSmall: style(14, 20, '500', 0.1),
  bodyLarge: style(16, 24, '400', 0.5),
  bodyMedium: style(14, 20, '400', 0.25),
  bodySmall: style(12, 16, '400', 0.4),
  labelLarge: style(14, 20, '500', 0.1),
  labelMedium: style(12, 16, '500', 0.5),
  labelSmall: style(11, 16, '500', 0.5),
};

type MaterialStyle = keyof typeof heroStyles | keyof typeof plainStyles;

/**
 * The satisfies clause refuses a target that is not a base style, yet keeps the exact keys that
 * TypeStyleName is made of.
 */
const aliases = {
  largeTitle: 'headlineLarge',
  title1: 'headlineMedium',
  title2: 'titleLarge',
  title3: 'titleMedium',
  headline: 'titleMedium',
  body: 'bodyLarge',
  callout: 'labelLarge',
  subheadline: 'bodyMedium',
  footnote: 'bodySmall',
  caption1: 'labelMedium',
  caption2: 'labelSmall',
} as const satisfies Record<string, MaterialStyle>;

/**
 * These give the same records as largeTitle, title1, title2 and title3, and get no emphasized
 * twin.
 */
const regularAliases = {
  largeTitleRegular: 'headlineLarge',
  title1Regular: 'headlineMedium',
  title2Regular: 'titleLarge',
  title3Regular: 'titleMedium',
} as const satisfies Record<string, MaterialStyle>;

type EmphasizableStyle = MaterialStyle | keyof typeof aliases;

/**
 * Follows the tables, so a new entry there extends it. The cast at the end of typeScale hides a
 * name left unfilled from the compiler.
 */
export type TypeStyleName =
  | EmphasizableStyle
  | `${EmphasizableStyle}Emphasized`
  | keyof typeof regularAliases;

export type TypeScale = Readonly<Record<TypeStyleName, TypeStyle>>;

/** Every digit as wide as the others, for figures that change in place. */
export const tabularFigures: TextStyle = { fontVariant: ['tabular-nums'] };

/** The Material 3 type scale, with other names that lead to the same styles. */
export function typeScale(heroFace: HeroFace): TypeScale {
  const scale: Record<string, TypeStyle> = {};
  const add = (name: string, base: TypeStyle, face: HeroFace) => {
    scale[name] = face(base);
    // The weight is raised before the face is applied, because heroFaceByWeight picks the family
    // by weight and then sets the weight to 400.
    scale[`${name}Emphasized`] = face({
      ...base,
      fontWeight: base.fontWeight === '400' ? '500' : '700',
    });
  };
  for (const [name, base] of Object.entries(heroStyles)) add(name, base, heroFace);
  for (const [name, base] of Object.entries(plainStyles)) add(name, base, (plain) => plain);
  // Has to come after the base styles are added, or the lookups would store undefined. The records
  // are shared and not copied, so a change made through one name would show under the others.
  for (const [alias, name] of Object.entries(aliases)) {
    scale[alias] = scale[name]!;
    scale[`${alias}Emphasized`] = scale[`${name}Emphasized`]!;
  }
  for (const [alias, name] of Object.entries(regularAliases)) scale[alias] = scale[name]!;
  return scale as TypeScale;
}

/**
 * The weight is kept, as it selects the cut within the one family.
 */
export const heroFaceOfEveryWeight: HeroFace = (style) => ({
  ...style,
  fontFamily: fontFamily.googleSansFlex,
});

/** For systems where a family has one weight: the family carries it. */
export const heroFaceByWeight: HeroFace = (style) => ({
  ...style,
  fontFamily: fontFamily.googleSansFlexByWeight[style.fontWeight],
  fontWeight: '400',
});
