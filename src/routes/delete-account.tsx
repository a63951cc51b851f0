export { DeleteAccountScreen as default } from '@/settings/accounts/DeleteAccountScreen';
