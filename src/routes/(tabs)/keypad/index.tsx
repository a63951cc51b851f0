export { NativeKeypadScreen as default } from '@/features/dialer/NativeKeypadScreen';
