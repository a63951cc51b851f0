export { KeypadStack as default } from '@/shell/sections/sectionStacks';
