export { DeleteAccountScreen as default } from '@/features/settings/accounts/DeleteAccountScreen';
