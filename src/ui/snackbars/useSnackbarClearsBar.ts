import { usePathname } from 'expo-router';

const barredSections = /^\/(inbox|contacts|keypad|search)(\/|$)/;

/** Whether a bar at the bottom of this screen would stand in a snackbar's way. */
export function useSnackbarClearsBar(platform: string): boolean {
  const path = usePathname();
  if (platform === 'android') return path === '/inbox';
  return barredSections.test(path) && !path.split('/').includes('conversation');
}
