export { Icon as TokenIcon } from '@/ui';
