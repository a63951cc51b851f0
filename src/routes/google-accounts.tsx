export { GoogleAccountsScreen as default } from '@/features/settings/accounts/google/GoogleAccountsScreen';
