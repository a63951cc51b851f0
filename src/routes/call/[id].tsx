export { CallConversationLink as default } from '@/call-details/CallConversationLink';
