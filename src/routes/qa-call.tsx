export { CallUiPreview as default } from '@/call/CallUiPreview';
