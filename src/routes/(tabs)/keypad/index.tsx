export { NativeKeypadScreen as default } from '@/dialer/NativeKeypadScreen';
