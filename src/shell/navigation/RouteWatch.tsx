import { usePathname } from 'expo-router';
import { useEffect } from 'react';
import { useCover } from '@/platform/seenFirst';

/** Tells of every path, once its screen is there. */
export function RouteWatch({ onRoute }: { onRoute: (path: string) => void }) {
  const path = usePathname();
  useCover(path);
  useEffect(() => onRoute(path), [onRoute, path]);
  return null;
}
