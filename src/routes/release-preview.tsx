export { ReleasePreview as default } from '@/updates/ReleasePreview';
