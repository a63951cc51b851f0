export { Index as default } from '@/features/onboarding/Index';
