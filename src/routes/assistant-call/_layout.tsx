export {
  AssistantCallStackRoute as default,
  assistantCallSettings as unstable_settings,
} from '@/dialer/AssistantCallStackRoute';
