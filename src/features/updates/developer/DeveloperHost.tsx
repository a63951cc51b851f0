/*
 * Shows the developer tools in a modal while the `developerToolsOpen` store is true, and renders
 * nothing otherwise. The modal's own close request and the screen's button both set the store to
 * false, which unmounts the tools.
 */
import { lazy, Suspense } from 'react';
import { View } from 'react-native';
import { Modal } from '@/platform/modal';
import { useStore } from '@/state';
import { SnackbarHost, T, useTokens } from '@/ui';
import { developerToolsOpen } from './useDeveloperVersionTap';

/**
 * `lazy` expects a default export, so the named one is wrapped. The import starts when the screen
 * is first rendered, that is, when the tools are first opened.
 */
const DeveloperScreen = lazy(async () => ({
  default: (await import('./DeveloperScreen')).DeveloperScreen,
}));

const close = () => developerToolsOpen.set(false);

/** Stands above the gate, so that the tools open before sign-in and stay open through one. */
export function DeveloperHost() {
  if (!useStore(developerToolsOpen)) return null;
  return (
    <Modal animationType="slide" aria-label="Developer tools" onRequestClose={close}>
      <Suspense fallback={<LoadingTools />}>
        <DeveloperScreen close={close} />
      </Suspense>
      <SnackbarHost inModal />
    </Modal>
  );
}

function LoadingTools() {
  const { colors } = useTokens();
  return (
    <View style={{ flex: 1, justifyContent: 'center', backgroundColor: colors.background }}>
      <T color="labelSecondary" align="center">
        Loading tools…
      </T>
    </View>
  );
}
