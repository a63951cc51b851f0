export { CallDetailsRoute as default } from '@/features/call-details/screen/CallDetailsRoute';
