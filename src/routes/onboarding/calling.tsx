export { CallingSetupStep as default } from '@/features/onboarding/CallingSetupStep';
