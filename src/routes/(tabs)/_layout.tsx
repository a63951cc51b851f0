export {
  AndroidSections as default,
  sectionsSettings as unstable_settings,
} from '@/shell/sections/AndroidSections';
