export { PortTransferRoute as default } from '@/features/numbers/PortTransferRoute';
