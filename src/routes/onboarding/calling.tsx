export { CallingSetupStep as default } from '@/features/onboarding/calling/CallingSetupStep';
