export { CellNumberScreen as default } from '@/features/numbers/CellNumberScreen';
