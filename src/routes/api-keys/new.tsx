export { ApiKeyCreateScreen as default } from '@/features/settings/accounts/ApiKeyCreateScreen';
