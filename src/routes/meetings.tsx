export { MeetingsPage as default } from '@/settings/accounts/MeetingsPage';
