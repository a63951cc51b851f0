export { MyCardScreen as default } from '@/features/settings/accounts/my-card/MyCardScreen';
