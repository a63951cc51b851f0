export { LineStep as default } from '@/onboarding/LineStep';
