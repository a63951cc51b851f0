export { PickStep as default } from '@/features/onboarding/new-number/PickStep';
