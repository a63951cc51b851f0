export { ApiKeyCreateScreen as default } from '@/features/settings/accounts/api-keys/ApiKeyCreateScreen';
