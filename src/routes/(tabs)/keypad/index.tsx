export { NativeKeypadScreen as default } from '@/features/dialer/keypad/NativeKeypadScreen';
