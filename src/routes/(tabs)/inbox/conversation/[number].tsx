export { ConversationScreen as default } from '@/features/inbox/ConversationScreen';
