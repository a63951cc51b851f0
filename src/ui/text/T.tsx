/*
 * Turns names from the theme into a list of styles and hands it, with the remaining props, to
 * `DynamicText`, which fits it to the font size. The list runs from general to specific: variant,
 * colour role, single overrides, then the caller's `style`, which wins any clash.
 */
import type { ComponentProps } from 'react';
import type { Text, TextStyle } from 'react-native';
import { useTokens, type ColorRole, type TypeStyleName } from '../theme';
import { DynamicText } from './DynamicText';

export type ThemedTextProps = ComponentProps<typeof Text> & {
  variant?: TypeStyleName;
  color?: ColorRole;
  emphasized?: boolean;
  /** Every digit as wide as the others. */
  tabular?: boolean;
  weight?: TextStyle['fontWeight'];
  italic?: boolean;
  align?: TextStyle['textAlign'];
};

/** Text in a named style of the type scale and a colour role. */
export function T({
  variant = 'body',
  color = 'label',
  emphasized,
  tabular,
  weight,
  italic,
  align,
  style,
  ...text
}: ThemedTextProps) {
  const tokens = useTokens();
  return (
    <DynamicText
      {...text}
      style={[
        tokens.type[emphasized ? emphasizedVariant(variant) : variant],
        { color: tokens.colors[color] },
        tabular && tokens.tabular,
        weight && { fontWeight: weight },
        italic && { fontStyle: 'italic' },
        align && { textAlign: align },
        style,
      ]}
    />
  );
}

export function emphasizedVariant(variant: TypeStyleName): TypeStyleName {
  if (variant.endsWith('Emphasized')) return variant;
  // "title2Regular" loses its ending and becomes "title2Emphasized"; "body" becomes
  // "bodyEmphasized". The cast hides a missing name from the compiler, so a variant needs its
  // emphasized partner in the type scale.
  return `${variant.replace(/Regular$/, '')}Emphasized` as TypeStyleName;
}
