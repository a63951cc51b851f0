export { RedirectedNumbersScreen as default } from '@/numbers/RedirectedNumbersScreen';
