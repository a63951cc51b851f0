export { ClaimStep as default } from '@/onboarding/ClaimStep';
