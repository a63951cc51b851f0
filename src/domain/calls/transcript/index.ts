export {
  callSegmentDisplayName,
  callSpeakerNames,
  type CallSpeakerNames,
} from './callSpeakerNames';
export {
  completeTimedCaptions,
  finalizedCallTranscript,
  hasTimedCallTurns,
  regeneratedCallTranscript,
  transcriptTiming,
  type CallTranscriptChoice,
} from './callTranscriptChoice';
export { publicCallRecord } from './publicCallRecord';
export {
  recordedTranscriptTextMatches,
  recordedTranscriptTurns,
  type RecordedSpan,
  type RecordedTurn,
  type RecordedWord,
} from './recordedTranscript';
export { textBeforeSegments } from './textBeforeSegments';
export {
  appendTranscriptSegment,
  clearTranscriptRetention,
  renderInternalTranscriptSegments,
  renderTranscriptSegments,
  TranscriptRegenerationRequest,
  TranscriptRejected,
  transcriptSegmentLabel,
  upsertTranscriptSegment,
} from './transcripts';
