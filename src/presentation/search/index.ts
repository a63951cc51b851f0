export { forgetSearchTexts } from './conversationIndex';
export {
  homeFilters,
  matchesConversation,
  searchMatch,
  shortFilterName,
  type HomeFilter,
} from './conversationSearch';
export { foldSearchText } from './foldSearchText';
export {
  type CallSearchText,
  callSearchText,
  foldedMessageText,
  foldedTranscript,
  transcriptSearchable,
} from './searchTexts';
