export { AccountSettingsScreen as default } from '@/features/settings/accounts/account-page/AccountSettingsScreen';
