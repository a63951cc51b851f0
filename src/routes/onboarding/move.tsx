export { MoveStep as default } from '@/features/onboarding/move/MoveStep';
