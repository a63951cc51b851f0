export { AndroidSections as default } from '@/shell/AndroidSections';
