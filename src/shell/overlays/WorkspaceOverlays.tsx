/*
 * Mounts the app's overlays side by side. None gets props, so each finds out for itself when to
 * show. The order is the stacking order, so moving a line changes what covers what.
 */
import { ActiveCallScreen } from '@/features/call/screen/ActiveCallScreen';
import { RecordingSetup } from '@/features/onboarding/modals/RecordingSetup';
import { SenderTermsSetup } from '@/features/onboarding/modals/SenderTermsSetup';
import { AndroidUpdateCallGuard } from '@/features/updates/AndroidUpdateCallGuard';
import { SnackbarHost } from '@/ui';
import { CallSurfacesHost } from '@/workspace/handoffs/CallSurfacesHost';
import { SheetHost } from './SheetHost';

/** What lies over every screen of the signed-in app, each above the one before. */
export function WorkspaceOverlays() {
  return (
    <>
      <RecordingSetup />
      <SenderTermsSetup />
      <ActiveCallScreen />
      <SheetHost />
      <CallSurfacesHost />
      <AndroidUpdateCallGuard />
      <SnackbarHost />
    </>
  );
}
