import { Stack } from 'expo-router';
import { ThemeProvider } from '@/ui';

/** The kit as pages of its own: a file beside this one is a page. */
export default function KitLayout() {
  return (
    <ThemeProvider>
      <Stack screenOptions={{ headerShown: false }} />
    </ThemeProvider>
  );
}
