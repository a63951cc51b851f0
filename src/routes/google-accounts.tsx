export { GoogleAccountsScreen as default } from '@/settings/accounts/GoogleAccountsScreen';
