export { YourNumberStep as default } from '@/onboarding/YourNumberStep';
