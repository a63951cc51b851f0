export { MoveStep as default } from '@/onboarding/MoveStep';
