export { CallUiPreview as default } from '@/features/call/CallUiPreview';
