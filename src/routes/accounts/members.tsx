export { MembersScreen as default } from '@/settings/accounts/MembersScreen';
