export { DetailScreen as default } from '@/features/contacts/DetailScreen';
