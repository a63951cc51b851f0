export {
  AssistantCallStack as default,
  assistantCallSettings as unstable_settings,
} from '@/features/dialer/assistant-call/assistantCallRoutes';
