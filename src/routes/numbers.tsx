export { NumbersScreen as default } from '@/numbers/NumbersScreen';
