/*
 * Shows a placeholder for search, whose button gives `returnFromSearch` a callback that navigates
 * to the inbox.
 */
import { router } from 'expo-router';
import { ScreenPlaceholder } from '@/ui';
import { returnFromSearch } from '@/ui/stacks';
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
