export { AssistantCallSheet as default } from '@/features/dialer/assistant-call/AssistantCallSheet';
