export { ForwardSetupRoute as default } from '@/numbers/ForwardSetupRoute';
