export { LineDetailScreen as default } from '@/features/numbers/LineDetailScreen';
