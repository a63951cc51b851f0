export {
  SearchStack as default,
  sectionStackSettings as unstable_settings,
} from '@/shell/sections/sectionStacks';
