export { AssistantCallCheckRoute as default } from '@/dialer/AssistantCallCheckRoute';
