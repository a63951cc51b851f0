export { AvailabilityScreen as default } from '@/features/settings/assistant/availability/AvailabilityScreen';
