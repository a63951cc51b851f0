import { usePathname } from 'expo-router';
import { useLayoutEffect } from 'react';
import { useLatest } from '@/state';
import { sheetRoutePaths, useWorkspaceActions, type RoutedSheet } from '@/workspace';

/** Tells the workspace that a sheet's route is mounted, and whether it is the one on top. */
export function useSheetRouteShown(sheet: RoutedSheet): void {
  const { sheetRouteShown, sheetRouteGone } = useWorkspaceActions();
  const path = useLatest(usePathname());
  useLayoutEffect(() => {
    const focused = () => `${path.current}/`.startsWith(`${sheetRoutePaths[sheet]}/`);
    const entry = { sheet, focused };
    sheetRouteShown(entry);
    return () => sheetRouteGone(entry);
  }, [path, sheet, sheetRouteGone, sheetRouteShown]);
}
