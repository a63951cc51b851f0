export { PickStep as default } from '@/features/onboarding/PickStep';
