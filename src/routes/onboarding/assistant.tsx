export { AssistantStep as default } from '@/onboarding/AssistantStep';
