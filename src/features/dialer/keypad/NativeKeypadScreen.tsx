import { router, useFocusEffect } from 'expo-router';
import { View } from 'react-native';
import { useTokens } from '@/ui';
import { openKeypadSheet } from './keypadRequest';

/** The keypad is no screen of its own: its route leads to Home and raises the sheet there. */
export function NativeKeypadScreen() {
  useFocusEffect(leadHome);
  return <View style={{ flex: 1, backgroundColor: useTokens().colors.background }} />;
}

function leadHome() {
  openKeypadSheet();
  router.navigate('/inbox');
  // Once more on leaving: coming here has closed a keypad that was up, and its request with it.
  return openKeypadSheet;
}
