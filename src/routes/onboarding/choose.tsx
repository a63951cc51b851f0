export { ChooseStep as default } from '@/features/onboarding/choose/ChooseStep';
