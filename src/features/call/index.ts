/** The call that goes on now: its screen, the ways back to it, and the pieces other screens show of it. */
export { haptic } from './haptic';
export { AssistantMark } from './marks/AssistantMark';
export { PersonAvatar } from './marks/PersonAvatar';
export {
  MinimizedCallBanner,
  MinimizedCallSlot,
  useMinimizedCall,
} from './minimized/MinimizedCallBanner';
export {
  memberHeard,
  observableOwnerCall,
  observedCaptionText,
  ownerAudioLabel,
  ownerHeard,
} from './minimized/observedCalls';
export { END_NOT_CONFIRMED, useDisconnectedCallEnd } from './model/useDisconnectedCallEnd';
export { microphoneFix, microphoneSettings } from './notice/microphoneSettings';
export { HomeNoticeOverlay, WorkspaceNoticeSlot } from './notice/WorkspaceNoticeSlot';
export { AttemptFailureContext } from './model/useAttempt';
export { CallRequestPanel } from './request/CallRequestPanel';
export { useCoveredByCall } from './screen/callCover';
export { transcriptTurnAccessibilityLabel, TurnCard } from './transcript/TurnCard';
export { useTurnPalette, type TurnPalette } from './transcript/turnPalette';
