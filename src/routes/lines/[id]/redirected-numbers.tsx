export { RedirectedNumbersRoute as default } from '@/features/numbers/forwarding/redirected/RedirectedNumbersScreen';
