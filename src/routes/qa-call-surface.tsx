export { CallSurfacePreview as default } from '@/features/call/preview/CallSurfacePreview';
