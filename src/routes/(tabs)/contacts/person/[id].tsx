export { DetailScreen as default } from '@/features/contacts/detail/DetailScreen';
