import { router } from 'expo-router';
import { IconButton } from '@/ui';

/** A page that was opened by a link has nothing behind it. */
export function leavePage(): void {
  if (router.canGoBack()) router.back();
  else router.replace('/');
}

/** The header of a form that covers the screen: a cross in the place of the back arrow. */
export const closingHeader = (label: string) => ({
  headerBackVisible: false,
  headerLeft: () => <IconButton label={label} icon="close" onPress={leavePage} />,
});
