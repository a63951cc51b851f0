export { LineDetailScreen as default } from '@/numbers/LineDetailScreen';
