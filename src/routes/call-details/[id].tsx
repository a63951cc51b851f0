export { CallDetailsRoute as default } from '@/features/call-details/CallDetailsRoute';
