export { AssistantCallRoute as default } from '@/features/dialer/AssistantCallRoute';
