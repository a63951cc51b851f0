export { CallDetailsRoute as default } from '@/call-details/CallDetailsRoute';
