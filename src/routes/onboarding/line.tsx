export { LineStep as default } from '@/features/onboarding/line/LineStep';
