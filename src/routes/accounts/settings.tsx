export { AccountSettingsScreen as default } from '@/features/settings/accounts/AccountSettingsScreen';
