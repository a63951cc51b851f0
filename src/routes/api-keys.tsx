export { ApiKeysScreen as default } from '@/settings/accounts/ApiKeysScreen';
