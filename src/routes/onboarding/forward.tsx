export { ForwardStep as default } from '@/features/onboarding/ForwardStep';
