export { ReleasePreview as default } from '@/features/updates/developer/ReleasePreview';
