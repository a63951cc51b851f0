export { DetailScreen as default } from '@/contacts/DetailScreen';
