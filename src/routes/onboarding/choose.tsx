export { ChooseStep as default } from '@/features/onboarding/ChooseStep';
