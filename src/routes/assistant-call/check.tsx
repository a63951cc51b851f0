export { AssistantCallCheckRoute as default } from '@/features/dialer/AssistantCallCheckRoute';
