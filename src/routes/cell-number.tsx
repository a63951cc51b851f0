export { CellNumberRoute as default } from '@/features/numbers/forwarding/cell/CellNumberRoute';
