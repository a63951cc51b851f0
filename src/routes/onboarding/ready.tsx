export { ReadyStep as default } from '@/onboarding/ReadyStep';
