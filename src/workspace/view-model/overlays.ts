import { personalOf } from '../phone/VizezStateProvider';
import type { VizezModel } from '../phone/vizezModel';

/**
 * Which of the two setup modals is due. Neither interrupts anything, nor is it asked where it can't be
 * answered: nothing else can be done until it is. Recording goes first.
 */
export function setupModals(vizez: VizezModel, path: string, sheetOpen: boolean) {
  const pathBlocks = path.startsWith('/onboarding') || path === '/delete-account';
  const { connected, senderTerms } = personalOf(vizez);
  const free = connected && !pathBlocks && !sheetOpen && !vizez.activeCall;
  const termsDue = senderTerms !== undefined && !senderTerms.acceptance;
  const recordingSetupVisible = free && vizez.recordingSetupNeeded;
  const senderTermsSetupVisible = free && termsDue && !recordingSetupVisible;
  return {
    recordingSetupVisible,
    senderTermsSetupVisible,
    overlayOpen: sheetOpen || recordingSetupVisible || senderTermsSetupVisible,
  };
}

/** What the notice bar says. Saved data without a connection is told by the sync status instead. */
export function noticeBar(vizez: VizezModel, notice: string | null) {
  const offline = vizez.dataProvenance === 'cache' && !vizez.connected;
  const visibleNotice = vizez.endNotice || notice || (offline ? null : vizez.error);
  return {
    visibleNotice,
    endNoticeShown: Boolean(vizez.endNotice),
    noticeVisible: Boolean(visibleNotice || vizez.systemCallCleanup),
  };
}
