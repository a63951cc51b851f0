export { forgetSearchTexts } from './conversationIndex';
export * from './conversationSearch';
export * from './foldSearchText';
export {
  type CallSearchText,
  callSearchText,
  foldedMessageText,
  foldedTranscript,
  transcriptSearchable,
} from './searchTexts';
