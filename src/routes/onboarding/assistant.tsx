export { AssistantStep as default } from '@/features/onboarding/AssistantStep';
