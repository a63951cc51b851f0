export { RedirectSetupRoute as default } from '@/features/numbers/forwarding/setup/RedirectSetupRoute';
