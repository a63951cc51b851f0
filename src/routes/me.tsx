export { MyCardScreen as default } from '@/settings/accounts/MyCardScreen';
