export { AssistantScreen as default } from '@/inbox/AssistantScreen';
