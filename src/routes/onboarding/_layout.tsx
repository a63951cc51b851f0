export { OnboardingStack as default } from '@/features/onboarding/steps/OnboardingStack';
