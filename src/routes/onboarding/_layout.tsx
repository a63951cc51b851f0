export { OnboardingStack as default } from '@/onboarding/OnboardingStack';
