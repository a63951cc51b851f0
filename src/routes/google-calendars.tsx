export { GoogleCalendarsScreen as default } from '@/settings/accounts/GoogleCalendarsScreen';
