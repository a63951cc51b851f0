export { AssistantCallRoute as default } from '@/dialer/AssistantCallRoute';
