export { ForwardOffRoute as default } from '@/features/numbers/ForwardOffRoute';
