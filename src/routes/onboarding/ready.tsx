export { ReadyStep as default } from '@/features/onboarding/ready/ReadyStep';
