import { Modal } from '@/platform/modal';
import { useStore } from '@/state';
import { SnackbarHost } from '@/ui';
import { DeveloperScreen } from './DeveloperScreen';
import { developerToolsOpen } from './useDeveloperVersionTap';

const close = () => developerToolsOpen.set(false);

/** Stands above the gate, so that the tools open before sign-in and stay open through one. */
export function DeveloperHost() {
  if (!useStore(developerToolsOpen)) return null;
  return (
    <Modal animationType="slide" aria-label="Developer tools" onRequestClose={close}>
      <DeveloperScreen close={close} />
      <SnackbarHost inModal />
    </Modal>
  );
}
