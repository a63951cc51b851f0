export { DeleteAccountRoute as default } from '@/shell/DeleteAccountRoute';
