export { RedirectedNumbersScreen as default } from '@/features/numbers/RedirectedNumbersScreen';
