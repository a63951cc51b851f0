export { HomeScreen as default } from '@/inbox/HomeScreen';
