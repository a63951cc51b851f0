export { CallSurfacePreview as default } from '@/features/call/CallSurfacePreview';
