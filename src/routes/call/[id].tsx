export { CallConversationLink as default } from '@/features/call-details/screen/CallConversationLink';
