export { ApiKeysScreen as default } from '@/features/settings/accounts/ApiKeysScreen';
