export { ForwardStep as default } from '@/onboarding/ForwardStep';
