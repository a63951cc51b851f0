export {
  type CallPresentation,
  callPresentation,
  callStatusText,
  callStatusWords,
} from './callPresentation';
export {
  CALLER_MESSAGE,
  callPreviewChangesAt,
  callPreviewLine,
  previewStatus,
} from './callPreviewLine';
export { conversationRow, type ConversationRow } from './conversationRow';
export { messageDeliveryLabel, messagePreviewLine } from './messagePreviewLine';
export { followUpPreview, type PreviewLine, spokenPreview } from './previewLine';
