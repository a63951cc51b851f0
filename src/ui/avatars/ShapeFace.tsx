/*
 * Paints the shape behind an avatar and centres the children over it. A circle is a plain view
 * with rounded corners; any other shape is an SVG path scaled from a box of 100 units to the size
 * asked for. The path is positioned absolutely and comes before the children, so it lies beneath
 * them and doesn't push them off centre.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { shapeOutlines, type AvatarShape } from './shapes';

type FaceProps = { size: number; color: string; children?: ReactNode };

/** A shape filled with a colour, its children centred on it. */
export function ShapeFace({ shape, size, color, children }: FaceProps & { shape: AvatarShape }) {
  return (
    <View
      style={[
        styles.face,
        { width: size, height: size },
        shape === 'circle' && { borderRadius: size / 2, backgroundColor: color },
      ]}
    >
      {shape !== 'circle' && (
        <Svg width={size} height={size} viewBox="0 0 100 100" style={StyleSheet.absoluteFill}>
          <Path d={shapeOutlines[shape]} fill={color} />
        </Svg>
      )}
      {children}
    </View>
  );
}

/**
 * FaceProps has no shape, so the types keep a caller from replacing the cookie.
 */
export const CookieFace = (props: FaceProps) => <ShapeFace shape="cookie9" {...props} />;

const styles = StyleSheet.create({
  face: { alignItems: 'center', justifyContent: 'center' },
});
