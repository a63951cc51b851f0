import { ActiveCallScreen } from '@/call/ActiveCallScreen';
import { RecordingSetup } from '@/onboarding/RecordingSetup';
import { SenderTermsSetup } from '@/onboarding/SenderTermsSetup';
import { SnackbarHost } from '@/ui';
import { CallSurfacesHost } from '@/voice/CallSurfacesHost';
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
      <SnackbarHost />
    </>
  );
}
