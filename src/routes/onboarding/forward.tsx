export { ForwardStep as default } from '@/features/onboarding/forward/ForwardStep';
