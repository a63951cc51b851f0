export { AvailabilityScreen as default } from '@/features/settings/assistant/AvailabilityScreen';
