export { CallSurfacePreview as default } from '@/call/CallSurfacePreview';
