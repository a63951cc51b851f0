export { ClaimStep as default } from '@/features/onboarding/ClaimStep';
