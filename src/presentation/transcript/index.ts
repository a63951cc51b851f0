export { callTurns, createTurnCache, withoutStatedName, type TurnCache } from './callTurns';
export { latestTurns, quickReplies, rightNow } from './latestTurns';
export { speakerTimeline } from './speakerTimeline';
export {
  hasTranscriptText,
  madeAfterCall,
  meetingTranscriptNotice,
  savedRevision,
  transcriptState,
  type TranscriptState,
} from './transcriptState';
export type { TranscriptTurn, TurnSpeaker } from './transcriptTurn';
