/** The call that goes on now: its screen, the ways back to it, and the pieces other screens show of it. */
export { haptic } from './haptic';
export { AssistantMark } from './marks/AssistantMark';
export { PersonAvatar } from './marks/PersonAvatar';
export { TokenIcon } from './marks/TokenIcon';
export { CallDetailLine } from './minimized/CallDetailLine';
export {
  MinimizedCallBanner,
  MinimizedCallSlot,
  useMinimizedCall,
} from './minimized/MinimizedCallBanner';
export {
  hasObservedOwnerCalls,
  observableOwnerCall,
  observedCaptionText,
  ownerAudioLabel,
} from './minimized/observedCalls';
export { useDisconnectedCallEnd } from './model/useDisconnectedCallEnd';
export { HomeNoticeOverlay, WorkspaceNoticeSlot } from './notice/WorkspaceNoticeSlot';
export { CallRequestPanel } from './request/CallRequestPanel';
export { TranscriptTurns } from './transcript/TranscriptTurns';
export { transcriptTurnAccessibilityLabel, TurnCard } from './transcript/TurnCard';
export { TurnSurface, useTurnPalette, type TurnPalette } from './transcript/turnPalette';
