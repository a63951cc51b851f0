export { AddAccountScreen as default } from '@/features/settings/accounts/new-account/AddAccountScreen';
