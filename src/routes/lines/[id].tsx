export { LineDetailScreen as default } from '@/features/numbers/lines/LineDetailScreen';
