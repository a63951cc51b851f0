export { MeetingsPage as default } from '@/features/settings/accounts/MeetingsPage';
