import { router } from 'expo-router';
import type { RedirectedNumber } from '@/domain';

/** The way to the page that ends a number's forwarding, before its line is gone with the account. */
export const turnOffFirst = ({ number, lineId }: RedirectedNumber) => ({
  label: 'Turn off forwarding',
  onPress: () => router.push({ pathname: '/forward-off', params: { number, lineId } }),
});
