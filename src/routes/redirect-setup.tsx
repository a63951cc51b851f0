export { RedirectSetupRoute as default } from '@/features/numbers/RedirectSetupRoute';
