export { Index as default } from '@/onboarding/Index';
