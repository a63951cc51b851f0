export { ApiKeysScreen as default } from '@/features/settings/accounts/api-keys/ApiKeysScreen';
