export { LineStep as default } from '@/features/onboarding/LineStep';
