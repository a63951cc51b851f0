/*
 * Lays out the colour tables of the UI library as labelled samples. Plain tables of name and
 * colour become swatches with the name underneath, while pairs of fill and ink become tiles with
 * the name written in the ink on the fill, so the two can be judged together. The tables are read
 * while rendering, so a new entry gets its sample without a change here.
 */
import { View } from 'react-native';
import {
  accountTileFill,
  accountTileInk,
  accountTones,
  avatarHues,
  avatarUnknown,
  materialLineTonals,
  T,
  useTheme,
  useTokens,
} from '@/ui';
import { Example, KitPage } from '../KitPage';

export default function Colours() {
  const { colors, material, scheme } = useTokens();
  const { c } = useTheme();
  // `avatarUnknown` is not part of the list, so it is added at the end to get a tile too. The map
  // below takes from each hue just the pair of the current scheme.
  const hues = [...avatarHues, avatarUnknown];
  return (
    <KitPage title="Colours">
      <Example title="Roles" style={grid}>
        {swatches(colors)}
      </Example>
      <Example title="Lines">
        {Object.entries(materialLineTonals[scheme]).map(([name, { container, ink }]) => (
          <Tile key={name} name={name} fill={container} ink={ink} />
        ))}
      </Example>
      <Example title="People">
        {hues.map(({ name, material: { [scheme]: pair } }) => (
          <Tile key={name} name={name} fill={pair.container} ink={pair.ink} />
        ))}
      </Example>
      <Example title="Accounts">
        {accountTones.map((tone) => (
          <Tile key={tone} name={tone} fill={accountTileFill(tone)} ink={accountTileInk} />
        ))}
      </Example>
      <Example title="Material roles" style={grid}>
        {swatches(material)}
      </Example>
      <Example title="Palette" style={grid}>
        {swatches(c)}
      </Example>
    </KitPage>
  );
}

/**
 * A name that wraps to two lines makes its swatch taller; aligning at the start keeps the colour
 * boxes level.
 */
const grid = { alignItems: 'flex-start' } as const;

const swatches = (colors: Readonly<Record<string, string>>) =>
  Object.entries(colors).map(([name, fill]) => <Swatch key={name} name={name} fill={fill} />);

/**
 * The border keeps a fill visible when it is close to the background.
 */
function Swatch({ name, fill }: { name: string; fill: string }) {
  const { colors, radius } = useTokens();
  return (
    <View style={{ width: 116, gap: 4 }}>
      <View
        style={{
          height: 40,
          borderRadius: radius.tile,
          borderWidth: 1,
          borderColor: colors.separator,
          backgroundColor: fill,
        }}
      />
      <T variant="labelSmall" numberOfLines={2}>
        {name}
      </T>
    </View>
  );
}

function Tile({ name, fill, ink }: { name: string; fill: string; ink: string }) {
  const { radius } = useTokens();
  return (
    <View style={{ padding: 12, borderRadius: radius.tile, backgroundColor: fill }}>
      <T variant="labelLarge" style={{ color: ink }}>
        {name}
      </T>
    </View>
  );
}
