/*
 * Builds the stack's header options for a section from a few header fields, and offers a button
 * for the header's right side that leads to Numbers.
 */
import type { NativeStackNavigationOptions } from 'expo-router/native-stack';
import { useMemo } from 'react';
import { IconButton } from '@/ui';
import { useWorkspaceActions } from '@/workspace';

type SectionHeader = Pick<
  NativeStackNavigationOptions,
  'title' | 'headerShown' | 'headerTransparent' | 'headerTitle' | 'headerRight'
>;

/** The same record for the same header, so that the stack doesn't apply it at every drawing. */
export function useSectionOptions(header: SectionHeader): NativeStackNavigationOptions {
  // Taken apart so that the memo hangs on the five values: a caller may pass a new object at every
  // render and still get the same record back.
  const { title, headerShown, headerTransparent, headerTitle, headerRight } = header;
  return useMemo(
    () => ({
      title,
      headerShown,
      headerTransparent,
      headerShadowVisible: false,
      ...(headerTitle && { headerTitle }),
      ...(headerRight && { headerRight }),
    }),
    [title, headerShown, headerTransparent, headerTitle, headerRight],
  );
}

function ManageNumbersButton() {
  const { navigate } = useWorkspaceActions();
  return (
    <IconButton label="Manage numbers" icon="globe-outline" onPress={() => navigate('Numbers')} />
  );
}

/**
 * One function for the whole module, so that passing it as headerRight doesn't give the memo a new
 * value at each render.
 */
export const manageNumbersHeaderRight = () => <ManageNumbersButton />;
