export { PortTransferRoute as default } from '@/features/numbers/transfers/PortTransferRoute';
