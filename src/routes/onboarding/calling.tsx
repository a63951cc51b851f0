export { CallingSetupStep as default } from '@/onboarding/CallingSetupStep';
