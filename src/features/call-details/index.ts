/** The sheet of one call, and the pieces of it that call cards, contacts and meeting notes show too. */
export { contactEditorMessage, openReviewedContactEditor } from './contact/contactEditor';
export {
  ContactReviewLayoutContext,
  DetailExpansionContext,
  type DetailExpansion,
} from './contact/reviewLayout';
export { CallFollowUpRow } from './follow-up/CallFollowUpRow';
export { Section } from './kit/Section';
export { CardAction } from './kit/sheetActions';
export { BodyText, Note } from './kit/sheetTexts';
export { JoinAction } from './live/JoinAction';
export { MoveAction } from './live/MoveAction';
export { useCallDetailsLink, useThreadCovered } from './presence/callDetailsNavigation';
export { RecordingPanel } from './recording/RecordingPanel';
export { useCallDetailsRecording } from './recording/useCallDetailsRecording';
export { useReviewReport } from './sheet/useReviewReport';
export { TranscriptSection } from './transcript/TranscriptSection';
