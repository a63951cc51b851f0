export { ReleasePreview as default } from '@/features/updates/ReleasePreview';
