/*
 * Shows a placeholder with one button, whose press hands returnFromSearch a callback that
 * navigates to the inbox route.
 */
import { router } from 'expo-router';
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';
import { returnFromSearch } from '@/shell/sections/returnFromSearch';
import { Button } from '@/ui';

export function SearchScreen() {
  return (
    <ScreenPlaceholder name="Search">
      <Button
        label="Close search"
        onPress={() => returnFromSearch(() => router.navigate('/inbox'))}
      />
    </ScreenPlaceholder>
  );
}
