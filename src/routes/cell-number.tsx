export { CellNumberScreen as default } from '@/numbers/CellNumberScreen';
