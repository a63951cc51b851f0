export { ChooseStep as default } from '@/onboarding/ChooseStep';
