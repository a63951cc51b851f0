export { ForwardOffRoute as default } from '@/features/numbers/forwarding/turn-off/TurnOffForwarding';
