/*
 * Draws one initial in the middle of a rounded tile, with its fill derived from the account's
 * colour and its ink from a shared constant. The caller's text style comes first in the list, so
 * it can set the letter's size but not its colour or weight.
 */
import { View, type TextStyle } from 'react-native';
import { accountTileFill, accountTileInk } from '../hues';
import { DynamicText } from '../text';

type InitialTileProps = { initial: string; color: string; size: number; textStyle: TextStyle };

/** A shared account's initial on its colour. The letter keeps its size when type is enlarged. */
export function InitialTile({ initial, color, size, textStyle }: InitialTileProps) {
  // The corners grow with the tile: a size of 40 gives a radius of 12.
  return (
    <View
      aria-hidden
      style={{
        width: size,
        height: size,
        borderRadius: Math.round(size * 0.3),
        alignItems: 'center',
        justifyContent: 'center',
        backgroundColor: accountTileFill(color),
      }}
    >
      <DynamicText
        allowFontScaling={false}
        numberOfLines={1}
        style={[textStyle, { color: accountTileInk, fontWeight: '600' }]}
      >
        {initial}
      </DynamicText>
    </View>
  );
}
