/*
 * Shows a placeholder for Home, with buttons that navigate to the search, contacts and keypad
 * routes.
 */
import { router } from 'expo-router';
import { ScreenPlaceholder } from '@/ui';
import { Button } from '@/ui';

export function HomeScreen() {
  return (
    <ScreenPlaceholder name="Home">
      <Button label="Search" onPress={() => router.navigate('/search')} />
      <Button label="Contacts" onPress={() => router.navigate('/contacts')} />
      <Button label="Keypad" onPress={() => router.navigate('/keypad')} />
    </ScreenPlaceholder>
  );
}
