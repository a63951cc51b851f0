export { YourNumberStep as default } from '@/features/onboarding/your-number/YourNumberStep';
