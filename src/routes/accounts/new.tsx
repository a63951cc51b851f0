export { AddAccountScreen as default } from '@/settings/accounts/AddAccountScreen';
