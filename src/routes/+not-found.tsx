export { PageNotFound as default } from '@/shell/PageNotFound';
