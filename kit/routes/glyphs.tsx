/*
 * Shows the glyphs and icons of the UI library with their names. The names are read from the two
 * tables, so a new entry appears here by itself.
 */
import { View } from 'react-native';
import { Glyph, glyphs, Icon, iconGlyphs, T, useTokens, type GlyphName, type IconName } from '@/ui';
import { Example, KitPage } from '../KitPage';

/**
 * `Object.keys` is typed as plain strings, so the casts bring back the name types that `Glyph` and
 * `Icon` ask for.
 */
export default function Glyphs() {
  const { colors } = useTokens();
  return (
    <KitPage title="Glyphs">
      <Example title="Glyphs, plain and filled" style={{ alignItems: 'flex-start' }}>
        {(Object.keys(glyphs) as GlyphName[]).map((name) => (
          <Named key={name} name={name}>
            <Glyph name={name} color={colors.label} />
            <Glyph name={name} color={colors.label} filled />
          </Named>
        ))}
      </Example>
      <Example title="Icons" style={{ alignItems: 'flex-start' }}>
        {(Object.keys(iconGlyphs) as IconName[]).map((name) => (
          <Named key={name} name={name}>
            <Icon name={name} />
          </Named>
        ))}
      </Example>
    </KitPage>
  );
}

/**
 * The fixed width keeps the samples in even columns, and a long name may take two lines before it
 * is cut.
 */
function Named({ name, children }: { name: string; children: React.ReactNode }) {
  return (
    <View style={{ width: 116, gap: 4 }}>
      <View style={{ flexDirection: 'row', gap: 8 }}>{children}</View>
      <T variant="labelSmall" color="labelSecondary" numberOfLines={2}>
        {name}
      </T>
    </View>
  );
}
