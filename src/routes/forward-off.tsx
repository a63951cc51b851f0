export { ForwardOffRoute as default } from '@/numbers/ForwardOffRoute';
