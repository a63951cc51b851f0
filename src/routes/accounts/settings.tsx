export { AccountSettingsScreen as default } from '@/settings/accounts/AccountSettingsScreen';
