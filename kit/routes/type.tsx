/*
 * Draws a sample in each style of the type scale, read from the tokens, so a style added there
 * appears here too.
 */
import { View } from 'react-native';
import { T, useTokens, type TypeStyleName } from '@/ui';
import { KitPage } from '../KitPage';

export default function Type() {
  const { type, space } = useTokens();
  // Names ending in 'Emphasized' are dropped, as their look is drawn beneath the base style by the
  // `emphasized` prop.
  const styles = (Object.keys(type) as TypeStyleName[]).filter(
    (name) => !name.endsWith('Emphasized'),
  );
  return (
    <KitPage title="Type">
      {styles.map((name) => (
        <View key={name} style={{ gap: space.xxs }}>
          <T variant={name}>Call Ann back</T>
          {!name.endsWith('Regular') && (
            <T variant={name} emphasized>
              Call Ann back
            </T>
          )}
          <T variant="labelSmall" color="labelSecondary">
            {name} {type[name].fontSize} / {type[name].lineHeight}
          </T>
        </View>
      ))}
    </KitPage>
  );
}
