export { AssistantStep as default } from '@/features/onboarding/assistant/AssistantStep';
