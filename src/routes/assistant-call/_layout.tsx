export { AssistantCallStackRoute as default } from '@/dialer/AssistantCallStackRoute';
