export { ApiKeyCreateScreen as default } from '@/settings/accounts/ApiKeyCreateScreen';
