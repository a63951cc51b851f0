export { ClaimStep as default } from '@/features/onboarding/new-number/ClaimStep';
