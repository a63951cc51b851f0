/*
 * Places the keyboard columns under a short titled page, in a view that fills the screen and
 * paints the background behind both.
 */
import { View } from 'react-native';
import { T, useTokens } from '@/ui';
import { KitPage } from '../KitPage';
import { KeyboardColumns } from '../phone/Keyboard';

export default function PhoneKeyboard() {
  return (
    <View style={{ flex: 1, backgroundColor: useTokens().colors.background }}>
      <View>
        <KitPage title="Above the keyboard">
          <T>Add ?keyboard=300 to the address.</T>
        </KitPage>
      </View>
      <KeyboardColumns />
    </View>
  );
}
