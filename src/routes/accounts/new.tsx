export { AddAccountScreen as default } from '@/features/settings/accounts/AddAccountScreen';
