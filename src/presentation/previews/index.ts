export {
  type CallPresentation,
  callPresentation,
  callStatusText,
  callStatusWords,
} from './callPresentation';
export * from './callPreviewLine';
export * from './conversationRow';
export * from './messagePreviewLine';
export { followUpPreview, type PreviewLine, spokenPreview } from './previewLine';
