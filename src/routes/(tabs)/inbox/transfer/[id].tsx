export { PortTransferRoute as default } from '@/numbers/PortTransferRoute';
