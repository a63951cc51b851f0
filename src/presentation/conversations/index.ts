// The domain's own, so that read markers, drafts and projections meet on one key.
export { conversationKey, normalizeConversationNumber } from '@/domain';
export { callEvent, type ConversationTarget, emptyConversation } from './buildConversation';
export * from './conversation';
export * from './peopleCalls';
export * from './projectConversations';
export * from './projectPeople';
