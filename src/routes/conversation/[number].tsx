export { ConversationScreen as default } from '@/features/threads/ConversationScreen';
