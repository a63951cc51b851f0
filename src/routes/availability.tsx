export { AvailabilityScreen as default } from '@/settings/assistant/AvailabilityScreen';
