export { AssistantCallStackRoute as default } from '@/features/dialer/AssistantCallStackRoute';
