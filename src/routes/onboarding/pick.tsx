export { PickStep as default } from '@/onboarding/PickStep';
