export { ReadyStep as default } from '@/features/onboarding/ReadyStep';
