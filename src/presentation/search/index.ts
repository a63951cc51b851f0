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
  holdsNumber,
  numberQuery,
  searchDigits,
  writtenDigits,
  writtenLikeANumber,
} from './numberSearch';
export {
  type CallSearchText,
  callSearchText,
  foldedMessageText,
  foldedTranscript,
  transcriptSearchable,
} from './searchTexts';
