export { GoogleCalendarsScreen as default } from '@/features/settings/accounts/google/GoogleCalendarsScreen';
