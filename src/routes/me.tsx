export { MyCardScreen as default } from '@/features/settings/accounts/MyCardScreen';
