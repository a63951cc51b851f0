export { Index as default } from '@/features/onboarding/start/Index';
