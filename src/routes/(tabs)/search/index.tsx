export { SearchScreen as default } from '@/inbox/SearchScreen';
