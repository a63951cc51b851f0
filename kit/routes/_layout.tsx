import { Stack } from '@/platform/stack';
import { ThemeProvider } from '@/ui';
import { returnFocusFromSheet } from '../phone/sheetOpener';

const page = { headerShown: false };
const sheet = {
  ...page,
  presentation: 'formSheet' as const,
  sheetAllowedDetents: [0.5, 1],
  sheetCornerRadius: 28,
};

/** The kit as pages of its own: a file beside this one is a page. */
export default function KitLayout() {
  return (
    <ThemeProvider>
      <Stack
        screenOptions={({ route }) => (route.name === 'phone-sheet' ? sheet : page)}
        unstable_nativeProps={{ onFinishTransitioning: returnFocusFromSheet }}
      />
    </ThemeProvider>
  );
}
