export { offerRetry } from '@/ui';
