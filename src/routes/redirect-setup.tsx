export { RedirectSetupRoute as default } from '@/numbers/RedirectSetupRoute';
