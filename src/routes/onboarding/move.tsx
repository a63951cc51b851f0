export { MoveStep as default } from '@/features/onboarding/MoveStep';
