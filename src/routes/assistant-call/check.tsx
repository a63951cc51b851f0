export { AssistantCallCheck as default } from '@/features/dialer/assistant-call/assistantCallRoutes';
