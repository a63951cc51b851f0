export { TurnOffForwardingRoute as default } from '@/numbers/TurnOffForwardingRoute';
