export { CallUiPreview as default } from '@/features/call/preview/CallUiPreview';
