export { MeetingsPage as default } from '@/features/settings/accounts/meetings/MeetingsPage';
