/*
 * Wraps a sheet's content for its own route: it reports the route to the workspace, sets the
 * header and picks the frame. The route's presentation decides the rest: a full-screen modal gets
 * a Close button and a docked footer, a form sheet gets its title inside the page.
 */
import { Stack } from 'expo-router';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { IconButton } from '@/ui';
import { rootRoutes } from '@/ui/stacks';
import { sheetRoutePaths, useWorkspaceActions, type RoutedSheet } from '@/workspace';
import { SheetPage } from './SheetPage';
import { useSheetRouteShown } from './useSheetRouteShown';

type SheetRouteProps = {
  sheet: RoutedSheet;
  title: string;
  /** The content fills the screen beneath its header, and scrolls by itself. */
  native?: boolean;
  children?: ReactNode;
};

/** The screen of a workspace sheet that has a route of its own. */
export function SheetRoute({ sheet, title, native = false, children }: SheetRouteProps) {
  useSheetRouteShown(sheet);
  const { close } = useWorkspaceActions();
  // The route table's keys have no leading slash, so the path's first character is dropped. A
  // route without options gives undefined, and is treated as neither kind.
  const presentation = rootRoutes[sheetRoutePaths[sheet].slice(1)]?.options?.presentation;
  const fullScreen = presentation === 'fullScreenModal';
  const headerLeft = () => <IconButton label="Close" icon="close" onPress={close} />;
  return (
    <>
      <Stack.Screen
        options={{ title, headerBackTitle: 'Back', ...(fullScreen && { headerLeft }) }}
      />
      {native ? (
        <View style={{ flex: 1 }}>{children}</View>
      ) : (
        <SheetPage title={presentation === 'formSheet' ? title : undefined} docks={fullScreen}>
          {children}
        </SheetPage>
      )}
    </>
  );
}
