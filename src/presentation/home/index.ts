export { type HomeAttention, pendingFollowUpFor, unreadMessages } from './attention';
export { contactsStrip, type StripPerson } from './contactsStrip';
export { inboxEmptyStates, nativeInboxEmptyState, type InboxEmptyState } from './emptyState';
export { forgetFormattedNumbers, formattedNumber, rowDisplayName } from './formattedNumbers';
export { homeRowDate, homeSections } from './homeDays';
export { createRowReuse, homeEntry, type HomeEntry, type HomeRowContext } from './homeEntries';
export {
  homeRow,
  homeRowTitle,
  homeRowTitleParts,
  spokenRowName,
  resumedConversation,
  showsUnreadMessage,
  type HomeRow,
} from './homeRow';
export {
  accountLineCaption,
  accountMembers,
  homeOwnershipCounts,
  rowAttribution,
  type HomeOwnershipView,
  type RowAttribution,
} from './ownership';
export { personTimeline, type PersonTimelineEvent } from './personTimeline';
export { useRowClock } from './rowClock';
export { nextRowExpiry } from './rowExpiry';
export type { Highlight } from './search/highlights';
export type { ContactHit, PersonHit, SaidHit, SearchHit } from './search/hits';
export {
  forgetHomeSearch,
  searchHome,
  type SearchSection,
  type SearchSectionId,
} from './search/searchHome';
export { foldAhead } from './search/searchIndexes';
