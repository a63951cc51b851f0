export { MembersScreen as default } from '@/features/settings/accounts/members/MembersScreen';
