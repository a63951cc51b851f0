// The domain's own, so that read markers, drafts and projections meet on one key.
export { conversationKey, normalizeConversationNumber } from '@/domain';
export { callEvent, type ConversationTarget, emptyConversation } from './buildConversation';
export {
  latestEventAt,
  latestPendingFollowUp,
  messagePeer,
  nextConversationRecordingExpiry,
  type ConversationEvent,
  type ProjectedConversation,
  type TextEvent,
} from './conversation';
export { conversationNames, type ContactNames } from './conversationNames';
export { createPeopleCalls } from './peopleCalls';
export { createConversationProjector, projectConversations } from './projectConversations';
export {
  createPeopleProjector,
  personWith,
  projectPeople,
  type Person,
  type PersonThread,
} from './projectPeople';
