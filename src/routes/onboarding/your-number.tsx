export { YourNumberStep as default } from '@/features/onboarding/YourNumberStep';
